using Vek.Core.Logging;
using Vek.Engine.Device;

namespace Grimtread.Client.UI.Dialogs;

public static class StorePage
{
    /// <summary>Whether the operator has set a page that <see cref="Open()"/> can open.</summary>
    public static bool IsKnown => FindAddress(ClientConfig.Store.GoogleLink) != null;

    /// <summary>Opens the game's store page. The link comes from downloaded configuration, so only web addresses are accepted.</summary>
    public static void Open() => Open(ClientConfig.Store.GoogleLink);

    /// <inheritdoc cref="Open()"/>
    public static void Open(string? link)
    {
        if (FindAddress(link) is { } address)
            SystemServices.OpenLink(address.AbsoluteUri);
        else
            Log.Error("store :: the store link is not a web address and was not opened");
    }

    private static Uri? FindAddress(string? link) =>
        Uri.TryCreate(link, UriKind.Absolute, out var address) && address.Scheme is "https" or "http" ? address : null;
}
