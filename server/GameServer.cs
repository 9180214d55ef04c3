using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.Data.Sqlite;
using Server.Rpc;
using Server.Storage;

namespace Server;

/// <summary>A running game server: started by the game itself or on its own.</summary>
public sealed class GameServer : IAsyncDisposable
{
    private const string RpcPath = "/rpc/v1";

    private static readonly TimeSpan FirstCopy = TimeSpan.FromSeconds(10);

    private readonly WebApplication _web;
    private readonly CallQueue _calls;
    private readonly PlayersFile _file;
    private readonly Action<string> _log;
    private readonly ITimer _copying;

    private GameServer(WebApplication web, CallQueue calls, PlayersFile file, GameServerOptions options)
    {
        (_web, _calls, _file, _log, Mailbox) = (web, calls, file, options.Log, options.Mailbox);
        var addresses = web.Services.GetRequiredService<IServer>().Features.GetRequiredFeature<IServerAddressesFeature>().Addresses;
        Address = new Uri(new Uri(addresses.First()), RpcPath);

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
            var builder = WebApplication.CreateSlimBuilder(new WebApplicationOptions { ContentRootPath = options.ContentFolder });
            builder.Logging.ClearProviders();
            builder.Services.AddSingleton<IHostLifetime, Guest>();
            builder.WebHost.ConfigureKestrel(kestrel =>
            {
                kestrel.AddServerHeader = false;
                kestrel.Listen(options.Endpoint);
            });
            var web = builder.Build();
            var methods = new GameMethods(options, calls.Database);
            var endpoint = new RpcEndpoint(calls, methods, options.Log);
            web.Run(http => endpoint.Answer(http, RpcPath));
            await web.StartAsync();
            return new GameServer(web, calls, file, options);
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

    /// <summary>A log on a full disk ends no call.</summary>
    private static Action<string> Quietly(Action<string> log) => line =>
    {
        try
        {
            log(line);
        }
        catch (IOException)
        {
            // There is nobody left to tell.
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
