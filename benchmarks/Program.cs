/*
 * Finds the concrete Bench subclasses by reflection, so a new one only needs a parameterless
 * constructor. It runs the one named by the first argument, lists them without arguments, and
 * exits with 2 for an unknown name.
 */
using Grimtread.Bench;
using Vek.Core.Logging;

var all = typeof(Bench).Assembly.GetTypes()
    .Where(type => type.IsSubclassOf(typeof(Bench)) && !type.IsAbstract)
    .Select(type => (Bench)Activator.CreateInstance(type)!)
    .OrderBy(bench => bench.Name, StringComparer.Ordinal)
    .ToArray();

if (args.Length == 0)
{
    foreach (var bench in all)
        Console.WriteLine($"{bench.Name,-18} {bench.Summary}");

    return 0;
}

var chosen = Array.Find(all, bench => bench.Name == args[0]);
if (chosen == null)
{
    Console.Error.WriteLine($"There is no benchmark '{args[0]}'. ./bench lists them.");
    return 2;
}

Log.Settings.IsInfoEnabled = false; // the headline figure is the last line
chosen.Run();
return 0;
