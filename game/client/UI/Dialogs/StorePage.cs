using Vek.Core.Logging;
using Vek.Engine.Device;

namespace Grimtread.Client.UI.Dialogs;

public static class StorePage
{
    /// <summary>Opens the game's store page. The link comes from downloaded configuration, so only web addresses are accepted.</summary>
    public static void Open() => Open(ClientConfig.Store.GoogleLink);

    /// <inheritdoc cref="Open()"/>
    public static void Open(string? link)
    {
        if (Uri.TryCreate(link, UriKind.Absolute, out var address) && address.Scheme is "https" or "http")
            SystemServices.OpenLink(address.AbsoluteUri);
        else
            Log.Error("store :: the store link is not a web address and was not opened");
    }
}
