using Client.Core.Records;
using Client.Server;
using Client.Ui.Widgets;

namespace Client.Features.Missions.Leagues;

/// <summary>The way to the ranks, from something that only a higher one opens.</summary>
public sealed class OpenRankSceneWidgetMapper : IFlexWidgetMapper
{
    private const string Name = "rank_scene";

    public bool CanMap(string? widgetType) => widgetType is Name or "rank_status";

    public WidgetData Map(ServerWidgetData serverData) => new() { Id = serverData.Id ?? string.Empty, Type = Name, Asset = Name };
}

/// <summary>A league on the bar of the room of ranks.</summary>
/// <param name="leagueNames">By their numbers.</param>
public sealed class RankRoomTopBarComponentMapper(IReadOnlyList<string> leagueNames) : IFlexWidgetMapper
{
    public bool CanMap(string? widgetType) => widgetType == "rank_top_bar";

    public WidgetData Map(ServerWidgetData serverData)
    {
        var payload = serverData.Payload.Read<MapperPayload>()!;
        var league = Math.Max(payload.League.Index - 1, 0);
        var widget = new WidgetData { Id = serverData.Id ?? string.Empty, Type = payload.Type, Asset = serverData.Asset ?? string.Empty };
        widget.AddField("LeagueSprite", league);
        widget.AddField("LeagueLabel", leagueNames[league]);
        return widget;
    }

    public sealed record MapperPayload(string Type, League League);

    /// <param name="Index">Counted from 1, unlike everywhere else.</param>
    public sealed record League(int Index);
}

/// <summary>Where the road of ranks comes from.</summary>
/// <param name="leagueNames">By their numbers.</param>
public sealed class PreviousLeagueWidgetMapper(IReadOnlyList<string> leagueNames) : IFlexWidgetMapper
{
    public bool CanMap(string? widgetType) => widgetType == "prev_league_milestone";

    public WidgetData Map(ServerWidgetData serverData)
    {
        var payload = serverData.Payload.Read<MappedPayload>()!;
        var widget = new WidgetData { Type = payload.Type, Asset = serverData.Asset ?? string.Empty };
        widget.AddField("SpriteIndex", payload.League);
        widget.AddField("LeagueLabel", leagueNames[payload.League]);

        // Nothing lies before the first league.
        widget.AddField("BlackStripeActive", payload.League != 0);
        return widget;
    }

    public sealed record MappedPayload(string Type, int League);
}

/// <summary>Where the road of ranks leads.</summary>
/// <param name="leagueNames">By their numbers.</param>
public sealed class NextLeagueWidgetMapper(IReadOnlyList<string> leagueNames) : IFlexWidgetMapper
{
    public bool CanMap(string? widgetType) => widgetType == "next_league_milestone";

    public WidgetData Map(ServerWidgetData serverData)
    {
        var payload = serverData.Payload.Read<MappedPayload>()!;
        var league = Math.Clamp(payload.League, 0, leagueNames.Count - 1);
        var widget = new WidgetData { Type = payload.Type, Asset = serverData.Asset ?? string.Empty };
        widget.AddField("SpriteIndex", league);
        widget.AddField("LeagueLabel", leagueNames[league]);
        return widget;
    }

    public sealed record MappedPayload(string Type, int League);
}
