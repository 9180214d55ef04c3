using Microsoft.AspNetCore.Connections;

namespace Server.Rpc;

/// <summary>
/// Connections from which nobody has called by the server's path yet. Every user of the computer can open as many as they like, and each
/// takes a file handle of the game, which ends without any. Only the newest stay, so that the game always finds its way in.
/// </summary>
public sealed class Strangers
{
    private const int Most = 100;

    private readonly OrderedDictionary<string, ConnectionContext> _connections = [];

    public ConnectionDelegate Watch(ConnectionDelegate next) => async connection =>
    {
        ConnectionContext? oldest = null;
        lock (_connections)
        {
            _connections.Add(connection.ConnectionId, connection);
            if (_connections.Count > Most)
            {
                oldest = _connections.GetAt(0).Value;
                _connections.RemoveAt(0);
            }
        }

        oldest?.Abort();
        await next(connection);
        Forget(connection.ConnectionId);
    };

    public void Forget(string connectionId)
    {
        lock (_connections)
        {
            _connections.Remove(connectionId);
        }
    }
}
