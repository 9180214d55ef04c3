using Client.Core.Records;
using Client.Features.Athletes;
using Client.Features.Skills;
using Client.Server;
using Client.Ui.Widgets;

namespace Client.Features.Rewards;

/// <summary>An athlete that the server describes as a reward.</summary>
public sealed class AthleteRewardWidgetMapper(IAthletesProviderModule athletes, ISkillsDataProvider skills) : IAsyncFlexWidgetMapper
{
    public bool CanMap(string? widgetType) => widgetType == "claim_athlete";

    public Task<WidgetData?> MapAsync(ServerWidgetData serverData)
    {
        var widget = new WidgetData { Type = serverData.Id ?? string.Empty, Asset = $"{serverData.Asset}_athlete" };
        if (serverData.Payload["athlete"]?.Read<MappedAthlete>() is { } reward)
        {
            var owned = athletes.GetAthleteData(reward.Id) is { IsOwned: true } athlete ? athlete : null;
            ClaimWidgetObjectMapper.AddAthlete(widget, reward.Id, reward.Specials, owned, skills);
        }

        return Task.FromResult<WidgetData?>(widget);
    }

    private sealed record MappedAthlete(string Id, string[]? Specials);
}
