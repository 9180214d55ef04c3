using System.Security.Cryptography;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.HttpOverrides;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Data.Sqlite;
using Server.Rpc;
using Server.Storage;

namespace Server;

/// <summary>A running game server: started by the game itself or on its own.</summary>
public sealed class GameServer : IAsyncDisposable
{
    private static readonly TimeSpan FirstCopy = TimeSpan.FromSeconds(10);

    private readonly WebApplication _web;
    private readonly CallQueue _calls;
    private readonly PlayersFile _file;
    private readonly Action<string> _log;
    private readonly ITimer _copying;

    private GameServer(WebApplication web, string path, CallQueue calls, PlayersFile file, GameServerOptions options)
    {
        (_web, _calls, _file, _log, Mailbox) = (web, calls, file, options.Log, options.Mailbox);
        var addresses = web.Services.GetRequiredService<IServer>().Features.GetRequiredFeature<IServerAddressesFeature>().Addresses;
        Address = new Uri(new Uri(addresses.First()), path);

        // Not while the game starts; and a server may run for months.
        _copying = options.Clock.CreateTimer(_ => Copy(), state: null, FirstCopy, TimeSpan.FromDays(1));
    }

    /// <summary>Where clients post their calls.</summary>
    public Uri Address { get; }

    /// <inheritdoc cref="GameServerOptions.Mailbox"/>
    public string Mailbox { get; }

    /// <inheritdoc cref="PlayersFile.Loss"/>
    public string? Loss => _file.Loss;

    public static async Task<GameServer> Start(GameServerOptions options)
    {
        options = options with { Log = Quietly(options.Log) };
        var file = new PlayersFile(options.DataFolder, options.Log);
        var calls = new CallQueue(file.Open());
        try
        {
            var strangers = new Strangers();

            // An empty one: the others obey settings that the computer has for other servers.
            var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions { ContentRootPath = options.ContentFolder });
            builder.Services.AddSingleton<IHostLifetime, Guest>();

            // Usually 1 MB waits for each connection, however little the endpoint reads of it.
            builder.Services.Configure<SocketTransportOptions>(sockets => sockets.MaxReadBufferSize = RpcEndpoint.UsualBody);
            builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
            {
                kestrel.AddServerHeader = false;
                kestrel.Listen(options.Endpoint, listen =>
                {
                    if (options.OneLocalPlayer)
                    {
                        listen.Use(strangers.Watch);
                    }
                });
            });
            var web = builder.Build();
            var methods = new GameMethods(options, calls.Database);
            var path = ChoosePath(options);
            var endpoint = new RpcEndpoint(calls, methods, options.Clock, options.Log);

            // The address of a caller behind a proxy is only believed when the proxy runs on this machine.
            web.UseForwardedHeaders(new ForwardedHeadersOptions { ForwardedHeaders = ForwardedHeaders.XForwardedFor });
            web.Run(http =>
            {
                if (http.Request.Path == path)
                {
                    strangers.Forget(http.Connection.Id);
                }

                return endpoint.Answer(http, path);
            });
            await web.StartAsync();
            return new GameServer(web, path, calls, file, options);
        }
        catch
        {
            calls.Dispose();
            throw;
        }
    }

    public async ValueTask DisposeAsync()
    {
        await _web.DisposeAsync();
        await _copying.DisposeAsync();
        _calls.Dispose();
        Copy();
    }

    /// <summary>
    /// The one local player needs no token, and every user of the computer can reach its ports: only the game that has started this server
    /// knows the path.
    /// </summary>
    private static string ChoosePath(GameServerOptions options) =>
        options.OneLocalPlayer ? $"/rpc/v1/{RandomNumberGenerator.GetHexString(32, lowercase: true)}" : "/rpc/v1";

    /// <summary>A log that takes nothing more ends no call.</summary>
    private static Action<string> Quietly(Action<string> log) => line =>
    {
        try
        {
            log(line);
        }
        catch (Exception)
        {
            // The log itself cannot be written. Caught as any exception: a full disk and a file at its limit fail differently.
        }
    };

    private void Copy()
    {
        try
        {
            _file.Copy();
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            _log($"The players' data could not be copied: {e.Message}");
        }
    }

    /// <summary>The program around the server decides when it ends. The usual lifetime would keep Ctrl+C and kill from it.</summary>
    private sealed class Guest : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
