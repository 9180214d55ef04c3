using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http.Features;
using Server.Rpc;
using Server.Storage;

namespace Server;

/// <summary>A running game server: started by the game itself or on its own.</summary>
public sealed class GameServer : IAsyncDisposable
{
    private const string RpcPath = "/rpc/v1";

    private readonly WebApplication _web;
    private readonly CallQueue _calls;

    private GameServer(WebApplication web, CallQueue calls)
    {
        _web = web;
        _calls = calls;
        var addresses = web.Services.GetRequiredService<IServer>().Features.GetRequiredFeature<IServerAddressesFeature>().Addresses;
        Address = new Uri(new Uri(addresses.First()), RpcPath);
    }

    /// <summary>Where clients post their calls.</summary>
    public Uri Address { get; }

    public static async Task<GameServer> Start(GameServerOptions options)
    {
        var calls = new CallQueue(Database.Open(options.DataFolder, options.Clock, options.Log));
        try
        {
            var builder = WebApplication.CreateSlimBuilder(new WebApplicationOptions { ContentRootPath = options.ContentFolder });
            builder.Logging.ClearProviders();
            builder.WebHost.ConfigureKestrel(kestrel =>
            {
                kestrel.AddServerHeader = false;
                kestrel.Limits.MaxRequestBodySize = RpcEndpoint.LargestBody;
                kestrel.Listen(options.Endpoint);
            });
            var web = builder.Build();
            var methods = new GameMethods(options, calls.Database);
            var endpoint = new RpcEndpoint(calls, methods, options.Log);
            web.Run(http => endpoint.Answer(http, RpcPath));
            await web.StartAsync();
            return new GameServer(web, calls);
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
        _calls.Dispose();
    }
}
