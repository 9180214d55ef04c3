using System.Text.Json;
using Server.Storage;

namespace Server.Players;

/// <summary>Players in the database: one document each, because a call reads and changes all of it together.</summary>
public sealed class PlayerStore(Database database)
{
    public void Create(Player player) =>
        database.Execute("INSERT INTO players (id, state) VALUES (?1, ?2)", player.Id, JsonSerializer.SerializeToUtf8Bytes(player));

    public bool Exists(string id) => database.Find("SELECT 1 FROM players WHERE id = ?1", id) != null;

    public Player Load(string id) => Read(Document(id));

    /// <summary>Runs <paramref name="change"/> on a player and keeps what it changed.</summary>
    public T Change<T>(string id, Func<Player, T> change)
    {
        var before = Document(id);
        var player = Read(before);
        var result = change(player);
        var after = JsonSerializer.SerializeToUtf8Bytes(player);
        if (!after.AsSpan().SequenceEqual(before))
        {
            database.Execute("UPDATE players SET state = ?2 WHERE id = ?1", id, after);
        }

        return result;
    }

    private static Player Read(byte[] document) => JsonSerializer.Deserialize<Player>(document)!;

    private byte[] Document(string id) => (byte[])database.Find("SELECT state FROM players WHERE id = ?1", id)!;
}
