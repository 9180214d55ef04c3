using System.Numerics;
using Client.Core;
using Client.Features.Athletes;
using Client.Match.Actors;
using Client.Match.Bridge;
using Client.Match.Teams;
using Scene.Objects;

namespace Client.Match.Presentation.Cutscenes;

/// <summary>Makes figures of athletes that act in a cutscene and know nothing of the match.</summary>
internal sealed class CutsceneCast(BaseClient client) : ClientPart(client)
{
    // Where they wait until the cutscene takes them.
    private static readonly Vector3 FarAwaySpawnPosition = new(0f, -100f, 0f);

    [Neighbour] private readonly IAthleteFactory _athletes = null!;
    private readonly AthletesProviderData _athleteData = client.GetRecord<AthletesProviderData>();
    private readonly MatchTeamsData _teams = client.GetRecord<MatchTeamsData>();

    public async Task<IReadOnlyList<CutsceneActor>> Create(IEnumerable<AthleteModel> athletes)
    {
        var actors = new List<CutsceneActor>();
        foreach (var athlete in athletes.ToArray())
        {
            var actor = await Create(athlete.TemplateID, athlete.Side);
            actors.Add(new CutsceneActor(actor.SceneObject, ScaleOf(athlete.TemplateID)));
        }

        return actors;
    }

    /// <summary>In the colours of the side, which also goalkeepers wear here.</summary>
    public async Task<GBMatchAthleteActor> Create(string templateId, TeamSide side)
    {
        var actor = await _athletes.CreateCoreAthlete(templateId);
        actor.Transform.Position = FarAwaySpawnPosition;
        actor.SetVisual(_teams.GetTeamColorForCurrentId(side), side, AthleteViewMode.Cutscene);
        actor.SetEffectsVisible(false);

        // Cutscenes hide the layer of the real athletes.
        actor.SceneObject.SetLayer(Layers.Default);
        return actor;
    }

    /// <summary>So that the large ones fit the picture.</summary>
    public Vector3 ScaleOf(string templateId) => new(_athleteData.AthletesCatalog.GetAthleteData(templateId)?.CutSceneScale ?? 1f);
}
