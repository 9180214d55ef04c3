using Client.Ui.Widgets;

namespace Client.Features.Leagues;

/// <summary>How far the player has come on the ladder of ranks and leagues.</summary>
public interface ILeaguesModule
{
    /// <summary>The league, from 0.</summary>
    int LeagueLevel { get; }

    int LeaguesRank { get; }

    DateTime EndsAt { get; }

    /// <summary>What the last match has moved. Setting it moves the rank as well.</summary>
    WidgetData? LastProgressionWidgetData { get; set; }

    Task PlayRankUp(int rank, int league);

    Task PlayLeagueUp(int league);

    /// <summary>Asks the server how it stands.</summary>
    Task GetRankStatus();
}
