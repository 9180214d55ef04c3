using Scene.Objects;

namespace Client.Match.Actors.States.Goalkeeper;

/// <summary>What the ball bounces off.</summary>
public sealed class GBAthleteBodyColliders : Component
{
    protected override void Start() => SceneObject.SetLayer(Layers.AthleteBodyParts);
}
