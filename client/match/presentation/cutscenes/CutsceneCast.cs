using System.Numerics;
using Client.Core;
using Client.Features.Athletes;
using Client.Match.Actors;
using Client.Match.Bridge;
using Client.Match.Teams;
using Scene.Objects;

namespace Client.Match.Presentation.Cutscenes;

/// <summary>Makes figures of athletes that act in a cutscene and know nothing of the match.</summary>
internal sealed class CutsceneCast(BaseClient client)
{
    // Where they wait until the cutscene takes them.
    private static readonly Vector3 FarAwaySpawnPosition = new(0f, -100f, 0f);

    private readonly IAthleteFactory _athletes = client.Factories.Get<IAthleteFactory>();
    private readonly AthletesProviderData _athleteData = client.GetRecord<AthletesProviderData>();
    private readonly MatchTeamsData _teams = client.GetRecord<MatchTeamsData>();

    /// <param name="athletes">Who takes part, and what each of them does.</param>
    public async Task<IReadOnlyList<SceneObject>> Create(IEnumerable<(AthleteModel Athlete, string Clip)> athletes)
    {
        var figures = new List<SceneObject>();
        foreach (var (athlete, clip) in athletes.ToArray())
        {
            figures.Add(await Create(athlete.TemplateID, athlete.Side, clip));
        }

        return figures;
    }

    /// <summary>In the colours of the side, which also goalkeepers wear here.</summary>
    public async Task<SceneObject> Create(string templateId, TeamSide side, string clip)
    {
        var actor = await _athletes.CreateCoreAthlete(templateId);
        actor.Transform.Position = FarAwaySpawnPosition;
        actor.Transform.LocalScale = new Vector3(_athleteData.AthletesCatalog.GetAthleteData(templateId)?.CutSceneScale ?? 1f);
        actor.SetVisual(_teams.GetTeamColorForCurrentId(side), side, AthleteViewMode.Cutscene);
        actor.SetEffectsVisible(false);

        // Cutscenes hide the layer of the real athletes.
        actor.SceneObject.SetLayer(Layers.Default);
        actor.SetupMetaAnimator();
        actor.Animator.Play(clip);
        return actor.SceneObject;
    }
}
