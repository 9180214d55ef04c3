namespace Server.Tables;

/// <summary>League points of one match, before the bet multiplies them.</summary>
public sealed record Paytable(int Participation, int Tie, int Goal, int Win);

/// <param name="League">Counted from 0.</param>
/// <param name="Points">Needed for the next rank.</param>
/// <param name="Reward">For reaching the next rank.</param>
public sealed record RankRow(int League, int Points, Reward Reward);

/// <param name="SaveShare">Whoever has this part of a rank's points keeps them when the season ends.</param>
/// <param name="PracticePoints">What a practice match gives. Never 0: every match moves the bar.</param>
/// <param name="Ranks">The first one is rank 1.</param>
public sealed record RankTable(
    int SeasonDays, double SaveShare, int PracticePoints, Paytable Paytable, IReadOnlyList<RankRow> Ranks)
{
    public int LastLeague => Ranks[^1].League;

    public RankRow this[int rank] => Ranks[rank - 1];

    public int PointsToSave(int rank) => (int)(this[rank].Points * SaveShare);
}
