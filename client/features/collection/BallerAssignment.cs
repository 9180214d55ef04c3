using Client.Core;
using Client.Features.Athletes;
using Client.Features.LineUp;
using Client.Match;
using Client.Platform.Analytics;

namespace Client.Features.Collection;

/// <summary>An athlete's way into the team: whose place it would be, and what analytics hear of it.</summary>
internal sealed class BallerAssignment(BaseClient client)
{
    private readonly IAthletesProviderModule _athletes = client.Modules.Get<IAthletesProviderModule>();
    private readonly IAnalyticsService _analytics = client.Services.Get<IAnalyticsService>();

    /// <summary>Whether the athlete came after the one whose place it would be, and nobody for that role has come since.</summary>
    public bool IsNewcomer(BallerScreenData baller) =>
        baller.AvailableAthlete is { } offer && JoinedAt(baller.Athlete) > JoinedAt(offer.Athlete)
            && _athletes.GetAthleteData(baller.Athlete.Id) is { TemplateId: { } templateId } newcomer
            && IsMostRecentBallerForRole(templateId, newcomer.Role);

    /// <summary>Of several who have come at once, the first one is. Where the player has nobody, anybody would be.</summary>
    public bool IsMostRecentBallerForRole(string templateId, AthleteRoleType role) =>
        _athletes.GetOwnedAthletes().Where(athlete => athlete.Role == role).MaxBy(athlete => athlete.CreatedAt) is not { } latest
            || latest.TemplateId == templateId;

    /// <summary>None for somebody who plays already.</summary>
    public ShowReplacePopupEvent? Offer(BallerScreenData baller)
    {
        if (baller.AvailableAthlete is not { Assign.Cta: [{ Signiature: var signature }, ..] } offer)
        {
            return null;
        }

        var newcomer = CardOf(baller.Athlete);
        _analytics.Track(new LineupAssignRequestAnalyticEvent(newcomer.Name, $"{newcomer.RoleType}", baller.Athlete.Level));
        return new ShowReplacePopupEvent(CardOf(offer.Athlete), [new LineUpSwapAthleteData(newcomer, signature, IsSwap: false)]);
    }

    public void Confirm(BallerLineUpCardViewData newcomer, BallerLineUpCardViewData dismissed) => _analytics.Track(
        new LineupAssignConfirmAnalyticEvent(
            newcomer.Name, newcomer.Athlete?.Level ?? 0, $"{newcomer.RoleType}",
            dismissed.Name, dismissed.Athlete?.Level ?? 0, $"{dismissed.RoleType}"));

    private BallerLineUpCardViewData CardOf(ScreenAthlete athlete)
    {
        var owned = _athletes.GetAthleteData(athlete.Id);
        return new BallerLineUpCardViewData(owned?.Role ?? default, RoleIndex: 0, owned, athlete.Power);
    }

    private DateTime JoinedAt(ScreenAthlete athlete) => _athletes.GetAthleteData(athlete.Id)?.CreatedAt ?? default;
}
