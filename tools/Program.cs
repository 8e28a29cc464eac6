using Grimtread.Model;
using Grimtread.Tools;
using Grimtread.Tools.Files;

if (!ContentTree.Use())
{
    Console.Error.WriteLine("run this inside the source tree");
    return 2;
}

OutsideServices.Current = new OutsideServices(); // the tools contact none, so a damaged services.json doesn't matter
try
{
    return Commands.Run(args);
}
catch (Exception exception) when (exception is InvalidDataException or IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine(exception.Message);
    return 1;
}
