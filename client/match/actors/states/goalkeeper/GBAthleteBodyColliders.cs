using Scene.Objects;

namespace Client.Match.Actors.States.Goalkeeper;

/// <summary>What the ball bounces off.</summary>
public sealed class GBAthleteBodyColliders : Component
{
    /// <summary>Whoever puts the whole athlete on another layer calls it once more.</summary>
    public void TakeLayer() => SceneObject.SetLayer(Layers.AthleteBodyParts);

    protected override void Start() => TakeLayer();
}
