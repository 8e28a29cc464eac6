namespace Grimtread.Server;

/// <summary>
/// The protocol between the desktop program and a server that it runs as a child process. The server prints <see cref="Ready"/> on its
/// standard output once it can be used, and ends when it reads <see cref="Stop"/> or its standard input closes, as it does when the parent
/// is killed. If it can't start, it prints the reason on its standard error, in UTF-8, and exits.
/// </summary>
public static class Supervision
{
    /// <summary>The server's command-line option that switches the protocol on.</summary>
    public const string Option = "--supervised";

    /// <summary>
    /// The environment variable with the password for the embedded service bus and cache. It replaces the one in the settings, which may be
    /// known from the documentation.
    /// </summary>
    public const string PasswordVariable = "GRIMTREAD_BUS_PASSWORD";

    /// <summary>The environment variable with the port of the embedded service bus and cache, if it isn't the one in the settings.</summary>
    public const string BusPortVariable = "GRIMTREAD_BUS_PORT";

    public const string Ready = "ready";

    public const string Stop = "stop";
}
