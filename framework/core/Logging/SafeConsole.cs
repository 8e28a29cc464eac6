using System.Text;

namespace Vek.Core.Logging;

/// <summary>Standard output or error that drops what can't be written, for instance to a closed terminal or a full disk.</summary>
public sealed class SafeConsole(TextWriter inner) : TextWriter
{
    public override Encoding Encoding => inner.Encoding;

    /// <summary>Wraps the process's standard output and error. Call it first, or a line that can't be written ends the program.</summary>
    public static void Install()
    {
        Console.SetOut(new SafeConsole(Console.Out));
        Console.SetError(new SafeConsole(Console.Error));
    }

    public override void Write(char value) => Write(new ReadOnlySpan<char>(in value));

    public override void Write(string? value) => Write(value.AsSpan());

    public override void Write(ReadOnlySpan<char> buffer)
    {
        try
        {
            inner.Write(buffer);
        }
        catch (IOException)
        {
            // There is nowhere to report it; the log file has its own writer.
        }
    }

    public override void WriteLine(string? value)
    {
        try
        {
            inner.WriteLine(value);
        }
        catch (IOException)
        {
            // There is nowhere to report it; the log file has its own writer.
        }
    }
}
