using Client.Core;
using Client.Features.Athletes;
using Client.Match.Teams;
using Scene.Objects;
using Scene.Views;

namespace Client.Features.Lobby.TeamVsTeam;

/// <summary>Who stands for a team, before its colours.</summary>
public sealed class BallerInfoBehaviour : Component
{
    [ViewPart("background")] private readonly List<TypeToBackground> _backgroundsList = [];

    public void PopulateAthleteData(
        string templateId, IAthleteUIRendererModule renderer, ScreensWithAthletes screen, TeamColorData colorData)
    {
        foreach (var background in _backgroundsList)
        {
            background.BackgroundObject.SetActive(background.BackgroundType == colorData.CurrentTeamColorType);
        }

        Request(templateId, renderer, screen).Forget();
    }

    private Task Request(string templateId, IAthleteUIRendererModule renderer, ScreensWithAthletes screen)
    {
        var viewId = SceneObject.InstanceId;
        if (templateId == AthletesProviderData.CoachJTemplateId)
        {
            return renderer.RequestCoach(viewId);
        }

        // The player may have the rival on the bench, in a skin of their own.
        return screen == ScreensWithAthletes.TeamVsTeamAway || templateId.Contains("skin", StringComparison.Ordinal)
            ? renderer.RequestRenderedAthleteByAssetName(templateId.Replace(':', '_'), viewId, screen)
            : renderer.RequestRenderedAthleteByTemplateId(templateId, viewId, screen);
    }
}

/// <summary>A ground for teams of one family of colours.</summary>
public sealed class TypeToBackground : Component
{
    public TeamColorType BackgroundType { get; set; }

    public SceneObject BackgroundObject => SceneObject;
}
