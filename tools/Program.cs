using Grimtread.Tools;
using Grimtread.Tools.Files;

if (!ContentTree.Use())
{
    Console.Error.WriteLine("run this inside the source tree");
    return 2;
}

return Commands.Run(args);
