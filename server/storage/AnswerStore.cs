namespace Server.Storage;

/// <summary>
/// Answers to calls that must not happen twice. A call that is repeated, because its answer was lost, gets the first one. Only the
/// latest of each player are kept: no call is repeated after so many others, and ever new ones would fill the disk.
/// </summary>
public sealed class AnswerStore(Database database, TimeProvider clock)
{
    private const int MostOfPlayer = 50;
    private static readonly TimeSpan Kept = TimeSpan.FromDays(7);

    public byte[]? Find(string player, string request) =>
        (byte[]?)database.Find("SELECT result FROM answers WHERE player = ?1 AND request = ?2", player, request);

    public void Keep(string player, string request, byte[] result)
    {
        database.Execute(
            """
            DELETE FROM answers WHERE player = ?1 AND request IN (
                SELECT request FROM answers WHERE player = ?1 ORDER BY at DESC LIMIT -1 OFFSET ?2)
            """,
            player,
            MostOfPlayer - 1);
        database.Execute(
            "INSERT INTO answers (player, request, result, at) VALUES (?1, ?2, ?3, ?4)",
            player,
            request,
            result,
            clock.GetUtcNow().ToUnixTimeSeconds());
    }

    public void Forget(string player, string request) =>
        database.Execute("DELETE FROM answers WHERE player = ?1 AND request = ?2", player, request);

    public void ForgetOld() => database.Execute("DELETE FROM answers WHERE at < ?1", (clock.GetUtcNow() - Kept).ToUnixTimeSeconds());
}
