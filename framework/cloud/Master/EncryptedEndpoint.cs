using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;
using Newtonsoft.Json;
using Vek.Core.Json;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Core.Time;
using Vek.Network.Web;

namespace Vek.Cloud.Master;

/// <summary>The server side of a <see cref="WebRequest{T}"/>.</summary>
internal static class EncryptedEndpoint
{
    private static RepeatedWarning _unreadableRequests = new();

    static EncryptedEndpoint() => ProcessState.OnReset(static () => _unreadableRequests = new RepeatedWarning());

    /// <param name="routes">Where the endpoint is added.</param>
    /// <param name="path">The endpoint's URL path.</param>
    /// <param name="handler">
    /// Receives the request and, if only servers may send it, the host at which clients reach the sender. Returns the response data, or null
    /// to reject the request.
    /// </param>
    /// <param name="check">Refuses the requests that don't come from servers, or null to accept all.</param>
    public static void MapEncrypted<T>(
        this IEndpointRouteBuilder routes, string path, Func<T, string, object?> handler, ServerCheck? check = null)
        where T : class =>
        routes.MapPost(path, async context =>
        {
            var host = check == null ? string.Empty : await check.IdentifyAsync(context, path);
            var request = host == null ? null : await Read<T>(context);
            object? data = null;
            try
            {
                if (request != null)
                    data = handler(request, host!);
            }
            catch (Exception exception)
            {
                Log.Error("master :: cannot handle a request for " + context.Request.Path);
                Log.Error(exception);
            }

            context.Response.ContentType = "application/json";
            await context.Response.WriteAsync(Reply(data), context.RequestAborted);
        });

    public static IPAddress SenderOf(HttpContext context)
    {
        var address = context.Connection.RemoteIpAddress!;
        return address.IsIPv4MappedToIPv6 ? address.MapToIPv4() : address;
    }

    /// <summary>Decrypts and parses a request. Returns null if it is malformed or wasn't encrypted with the shared keys.</summary>
    private static async Task<T?> Read<T>(HttpContext context)
        where T : class
    {
        try
        {
            var form = await context.Request.ReadFormAsync(context.RequestAborted);
            var post = Parse<PostData>(form["request"].ToString());
            return Parse<T>(WebEnvelope.Decrypt(post.Data, post.Time));
        }
        catch (Exception exception)
        {
            var (sender, path) = (SenderOf(context), context.Request.Path);
            _unreadableRequests.Report($"master :: a request of {sender} for {path} can't be read, {exception.GetType().Name}");
            return null;
        }
    }

    private static string Reply(object? data)
    {
        var time = TimeInfo.GlobalTimestamp;
        return Write(new WebReply
        {
            Result = data == null ? 0 : 1,
            Time = time,
            Protocol = WebEnvelope.Protocol,
            Error = data == null ? "refused" : null,
            Data = data == null ? null : WebEnvelope.Encrypt(Write(data), time),
        });
    }

    private static T Parse<T>(string json)
        where T : class =>
        JsonConvert.DeserializeObject<T>(json, JsonConverters.Settings) ?? throw new JsonException("The JSON document is empty.");

    private static string Write(object value) => JsonConvert.SerializeObject(value, JsonConverters.Settings);
}
