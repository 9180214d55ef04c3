using System.Text.Json.Nodes;
using Server.Rpc;

namespace Sixaside.Samples;

/// <summary>A game server as its players meet it, with a network between them or without one.</summary>
public interface IPlayedServer
{
    /// <summary>Time goes by on its clock.</summary>
    void Pass(TimeSpan time);

    /// <exception cref="RpcException">The server has refused it.</exception>
    JsonNode Call(string method, object parameters, string? session = null, string? idempotencyKey = null);
}
