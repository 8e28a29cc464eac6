/*
 * Pairs an error code with a message and lets callers test the result against a bool. When only a
 * code is given, the constructor takes the message from the description table.
 */
namespace Vek.Cloud;

/// <summary>Result of a cloud operation. <c>error == true</c> means that it failed; a null error counts as success.</summary>
#pragma warning disable CS0660, CS0661 // Two errors are not compared with one another.
public sealed class Error(ErrorCode code, string message)
#pragma warning restore CS0660, CS0661
{
    public Error(ErrorCode code)
        : this(code, ErrorDescriptions.GetDescription(code))
    {
    }

    public ErrorCode Code { get; } = code;

    public string Message { get; } = message;

    public bool IsExist => Code != ErrorCode.None;

    /// <summary>
    /// The pattern doesn't match null, so a null error and one with code None both give true for
    /// error == false, and callers need no null check.
    /// </summary>
    public static bool operator ==(Error? error, bool flag) => (error is { IsExist: true }) == flag;

    public static bool operator !=(Error? error, bool flag) => !(error == flag);

    public static Error None() => new(ErrorCode.None, string.Empty);

    public override string ToString() => $"code = {Code} message = {Message}";
}

/// <summary>Player-facing descriptions of error codes.</summary>
public static class ErrorDescriptions
{
    private static readonly Dictionary<ErrorCode, string> Descriptions = new() { [ErrorCode.RoomIsFull] = string.Empty };

    public static string GetDescription(ErrorCode code) => Descriptions.GetValueOrDefault(code, "no description");
}
