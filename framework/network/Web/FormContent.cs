using System.Collections.Specialized;

namespace Vek.Network.Web;

internal static class FormContent
{
    /// <summary>Encodes the fields as a form body, preserving their order.</summary>
    public static FormUrlEncodedContent Of(NameValueCollection fields) =>
        new(fields.AllKeys.Select(key => KeyValuePair.Create(key ?? string.Empty, fields[key] ?? string.Empty)));
}
