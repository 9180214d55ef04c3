using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.Json;
using Microsoft.Data.Sqlite;
using Microsoft.Net.Http.Headers;
using Server.Storage;
using SQLitePCL;

namespace Server.Rpc;

/// <summary>
/// JSON-RPC 2.0 over HTTP POST. Errors travel with status 200: the client repeats a call that comes back with another status.
/// Only what is no client of ours, such as a web page, gets one.
/// </summary>
public sealed class RpcEndpoint(CallQueue calls, GameMethods methods, TimeProvider clock, Action<string> log)
{
    /// <summary>The game's own calls have less than 1 KB.</summary>
    public const int UsualBody = 64 * 1024;

    private const int LargestBody = 1024 * 1024;
    private const string Bearer = "Bearer ";

    // Of the whole program, as its memory is.
    private static readonly SemaphoreSlim LargeBodies = new(30);

    // The game itself gives up earlier.
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    public async Task Answer(HttpContext http, string path)
    {
        var (status, fault) = Refuse(http.Request, path);
        JsonElement? id = null;
        byte[] answer;
        try
        {
            if (fault is not null)
            {
                throw new RpcException(RpcErrorCode.Forbidden, fault);
            }

            var body = await ReadBody(http);
            var sender = Sender(http.Connection.RemoteIpAddress!);
            var request = RpcRequest.Parse(body.Span, Token(http.Request), http.Request.Headers["idempotency-key"], sender);
            id = request.Id;
            answer = Envelope(id, "result", await calls.Run(() => methods.Answer(request)));
        }
        catch (RpcException e)
        {
            answer = Envelope(id, "error", Rpc.Answer.ToJson(new { code = e.Code, message = e.Message, data = e.Details }));
        }
        catch (SqliteException e) when (e.SqliteErrorCode is raw.SQLITE_FULL or raw.SQLITE_IOERR or raw.SQLITE_READONLY)
        {
            log($"Nothing can be saved: {e.Message}");
            var error = new { code = RpcErrorCode.CannotSave, message = "There is no room to save your progress." };
            answer = Envelope(id, "error", Rpc.Answer.ToJson(error));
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

    private async Task<ReadOnlyMemory<byte>> ReadBody(HttpContext http)
    {
        // Thousands of bodies that never end would take all memory. So there is an end, and room for few large ones until then.
        await using var deadline = clock.CreateTimer(_ => http.Abort(), state: null, Patience, Timeout.InfiniteTimeSpan);

        // It grows as the body comes: what is announced may never follow. What is too large is read to its end all the same: a
        // client reads the answer only after it has sent everything.
        var body = new MemoryStream();
        var part = new byte[4096];
        var isLarge = false;
        try
        {
            while (await http.Request.Body.ReadAsync(part, http.RequestAborted) is > 0 and var count)
            {
                if (!isLarge && body.Length > UsualBody)
                {
                    await LargeBodies.WaitAsync(http.RequestAborted);
                    isLarge = true;
                }

                if (body.Length <= LargestBody)
                {
                    await body.WriteAsync(part.AsMemory(0, count), http.RequestAborted);
                }
            }
        }
        finally
        {
            if (isLarge)
            {
                LargeBodies.Release();
            }
        }

        return body.Length <= LargestBody
            ? body.GetBuffer().AsMemory(0, (int)body.Length)
            : throw new RpcException(RpcErrorCode.InvalidRequest, "The request is larger than 1 MB.");
    }

    /// <summary>Each household has billions of IPv6 addresses. Most providers give it all that begin with the same 56 bits.</summary>
    private static string Sender(IPAddress address) => address is { AddressFamily: AddressFamily.InterNetworkV6, IsIPv4MappedToIPv6: false }
        ? Convert.ToHexString(address.GetAddressBytes().AsSpan(0, 7))
        : $"{address.MapToIPv4()}";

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
