using System.Net;
using System.Net.Sockets;
using System.Text;
using Client.Server;
using Tests.Client.Core;

namespace Tests.Client.Server;

/// <summary>The real way to a server over a real connection, and what can become of it.</summary>
public sealed class HttpTransportTests
{
    private const int Patience = 1_000_000;

    [Theory]
    [InlineData(null, WebRequestResult.ConnectionError)] // nobody listens
    [InlineData("", WebRequestResult.DataProcessingError)] // hangs up without a word
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 99\r\n\r\n{ \"resu", WebRequestResult.DataProcessingError)] // dies in the middle
    [InlineData("I am no server of yours\r\n\r\n", WebRequestResult.DataProcessingError)]
    [InlineData("HTTP/1.1 500 Broken\r\nContent-Length: 2\r\n\r\n{}", WebRequestResult.ProtocolError)]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\n{}", WebRequestResult.Success)]
    public void What_goes_wrong_on_the_way_is_an_answer(string? answer, WebRequestResult expected)
    {
        var response = Ask(answer, client => client.Services.Get<IServerService>());

        Assert.Equal(expected, response.Result);
        Assert.Equal(expected == WebRequestResult.Success, response.ErrorText is null);
    }

    /// <summary>The server may choose another way for its players; each has its own words for the same trouble.</summary>
    [Theory]
    [InlineData(null, WebRequestResult.ConnectionError, 502)]
    [InlineData("HTTP/1.1 500 Broken\r\nContent-Length: 2\r\n\r\n{}", WebRequestResult.DataProcessingError, 0)]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\n{}", WebRequestResult.Success, 200)]
    public void So_is_it_on_the_other_way(string? answer, WebRequestResult expected, long code)
    {
        var response = Ask(answer, client => new ServerServiceClientStatic(client));

        Assert.Equal((expected, code), (response.Result, response.ResultCode));
    }

    [Fact]
    public void What_a_caller_says_of_the_body_is_heard()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var heard = new StringBuilder();
        _ = AnswerOnce(listener.Server, "HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\n{}", heard);
        var client = new BareClient();
        var way = client.Services.Get<IServerService>();
        var headers = new Dictionary<string, string> { ["Content-Type"] = "text/plain" };

        client.Run(() => way.Send($"http://{listener.LocalEndpoint}/", "{}"u8.ToArray(), Patience, headers));

        Assert.Contains("Content-Type: text/plain\r\n", heard.ToString());
    }

    private static Response Ask(string? answer, Func<BareClient, IServerService> transport)
    {
        // Taken, so that nobody else gets the address, but without a listener unless there is an answer.
        using var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        if (answer is not null)
        {
            socket.Listen();
            _ = AnswerOnce(socket, answer, new StringBuilder());
        }

        return Send($"http://{socket.LocalEndPoint}/rpc/v1", Patience, transport);
    }

    [Fact]
    public void A_server_that_says_nothing_is_given_up()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();

        var response = Send($"http://{listener.LocalEndpoint}/rpc/v1", timeoutSeconds: 3, client => client.Services.Get<IServerService>());

        Assert.Equal((WebRequestResult.DataProcessingError, "Request timeout"), (response.Result, response.ErrorText));
    }

    private static Response Send(string address, int timeoutSeconds, Func<BareClient, IServerService> transport)
    {
        var client = new BareClient();
        Response? response = null;
        var noHeaders = new Dictionary<string, string>();
        client.Run(async () => response = await transport(client).Send(address, "{}"u8.ToArray(), timeoutSeconds, noHeaders));
        return response!;
    }

    private static async Task AnswerOnce(Socket listener, string answer, StringBuilder heard)
    {
        using var stream = new NetworkStream(await listener.AcceptAsync(), ownsSocket: true);

        // Whoever hangs up on unread words resets the connection, and its own words are lost.
        var buffer = new byte[1000];
        while (!heard.ToString().EndsWith("{}", StringComparison.Ordinal))
        {
            heard.Append(Encoding.ASCII.GetString(buffer, 0, await stream.ReadAsync(buffer)));
        }

        await stream.WriteAsync(Encoding.ASCII.GetBytes(answer));
    }
}
