using System.Net;
using System.Text;
using System.Text.Json;
using Microsoft.Net.Http.Headers;
using Server.Storage;

namespace Server.Rpc;

/// <summary>
/// JSON-RPC 2.0 over HTTP POST. Errors travel with status 200: the client repeats a call that comes back with another status.
/// Only what is no client of ours, such as a web page, gets one.
/// </summary>
public sealed class RpcEndpoint(CallQueue calls, GameMethods methods, Action<string> log)
{
    public const int LargestBody = 1024 * 1024;
    private const string Bearer = "Bearer ";

    public async Task Answer(HttpContext http, string path)
    {
        var (status, fault) = Refuse(http.Request, path);
        JsonElement? id = null;
        byte[] answer;
        try
        {
            if (fault != null)
            {
                throw new RpcException(RpcErrorCode.Forbidden, fault);
            }

            var body = await ReadBody(http.Request, http.RequestAborted);
            var request = RpcRequest.Parse(body, Token(http.Request), http.Request.Headers["idempotency-key"]);
            id = request.Id;
            var reply = await calls.Run(() => methods.Answer(request));
            answer = reply.Refusal == null ? Envelope(id, "result", reply.Result) : throw reply.Refusal;
        }
        catch (RpcException e)
        {
            answer = Envelope(id, "error", Rpc.Answer.ToJson(new { code = e.Code, message = e.Message, data = e.Details }));
        }
        catch (Exception e) when (e is not (OperationCanceledException or BadHttpRequestException))
        {
            log($"A call failed: {e}");
            var error = new { code = RpcErrorCode.InternalError, message = "The server could not do this." };
            answer = Envelope(id, "error", Rpc.Answer.ToJson(error));
        }

        http.Response.StatusCode = status;
        http.Response.ContentType = "application/json";
        http.Response.ContentLength = answer.Length;
        await http.Response.Body.WriteAsync(answer, http.RequestAborted);
    }

    /// <summary>
    /// Any web page can make its visitor's browser call a port of this machine. Browsers name the page's origin, which the game never does;
    /// and a page that has its own host name point here still sends that name.
    /// </summary>
    private static (int Status, string? Fault) Refuse(HttpRequest request, string path)
    {
        var host = request.Host.Host;
        return request switch
        {
            _ when request.Path != path => (StatusCodes.Status404NotFound, "There is nothing here."),
            _ when !HttpMethods.IsPost(request.Method) => (StatusCodes.Status405MethodNotAllowed, "Calls are posted."),
            _ when request.Headers.ContainsKey(HeaderNames.Origin) =>
                (StatusCodes.Status403Forbidden, "Web pages may not call the game server."),
            _ when host != "localhost" && !IPAddress.TryParse(host.Trim('[', ']'), out _) =>
                (StatusCodes.Status403Forbidden, "Call the game server by its address."),
            _ when !request.HasJsonContentType() => (StatusCodes.Status415UnsupportedMediaType, "Calls are JSON."),
            _ => (StatusCodes.Status200OK, null),
        };
    }

    private static async Task<ReadOnlyMemory<byte>> ReadBody(HttpRequest request, CancellationToken cancellation)
    {
        var body = new MemoryStream((int)Math.Clamp(request.ContentLength ?? 0, 0, LargestBody));
        try
        {
            await request.Body.CopyToAsync(body, cancellation);
        }
        catch (BadHttpRequestException e) when (e.StatusCode == StatusCodes.Status413PayloadTooLarge)
        {
            throw new RpcException(RpcErrorCode.InvalidRequest, "The request is larger than 1 MB.");
        }

        return body.GetBuffer().AsMemory(0, (int)body.Length);
    }

    private static string? Token(HttpRequest request) =>
        request.Headers.Authorization.ToString() is { Length: > 0 } value && value.StartsWith(Bearer, StringComparison.Ordinal)
            ? value[Bearer.Length..]
            : null;

    private static byte[] Envelope(JsonElement? id, string kind, byte[] content) =>
    [
        .. """{"jsonrpc":"2.0","id":"""u8, .. Rpc.Answer.ToJson(id ?? (object)"1"),
        .. Encoding.UTF8.GetBytes($",\"{kind}\":"), .. content, .. "}"u8,
    ];
}
