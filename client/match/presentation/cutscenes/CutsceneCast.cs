using Client.Core;
using Client.Match.Actors;
using Client.Match.Bridge;
using Client.Match.Teams;
using Scene.Animation;
using Scene.Objects;

namespace Client.Match.Presentation.Cutscenes;

/// <summary>Makes figures of athletes that act in a cutscene and know nothing of the match.</summary>
internal sealed class CutsceneCast(BaseClient client)
{
    private const string AnimatorName = "cutscene-athlete";

    private readonly IAthleteFactory _athletes = client.Factories.Get<IAthleteFactory>();
    private readonly MatchTeamsData _teams = client.GetRecord<MatchTeamsData>();

    /// <param name="athlete">Who it is.</param>
    /// <param name="place">Where the figure stands; it goes with this object.</param>
    /// <param name="clip">What it does.</param>
    public async Task Place(AthleteModel athlete, SceneObject place, string clip)
    {
        var actor = await _athletes.CreateCoreAthlete(athlete.TemplateID);
        var isGoalkeeper = athlete.Role == AthleteRole.Goalkeeper;
        actor.SetVisual(_teams.GetTeamColorForCurrentId(athlete.Side), athlete.Side, AthleteViewMode.Cutscene, isGoalkeeper);
        actor.SetEffectsVisible(false);

        // Cutscenes hide the layer of the real athletes.
        actor.SceneObject.SetLayer(Layers.Default, withChildren: true);
        actor.SceneObject.SetParent(place, keepWorldPose: false);
        (actor.Transform.LocalPosition, actor.Transform.LocalRotation) = (System.Numerics.Vector3.Zero, System.Numerics.Quaternion.Identity);
        actor.Animator.Definition = client.World.Views.Assets.Need<AnimatorDefinition>(AnimatorName);
        actor.Animator.Play(clip);
    }
}
