using Scene.Objects;

namespace Client.Match.Actors.States.Goalkeeper;

/// <summary>What the ball bounces off.</summary>
public sealed class GBAthleteBodyColliders : Component
{
    /// <summary>To be called again after the whole athlete was put on another layer.</summary>
    public void TakeLayer() => SceneObject.SetLayer(Layers.AthleteBodyParts);

    protected override void Start() => TakeLayer();
}
