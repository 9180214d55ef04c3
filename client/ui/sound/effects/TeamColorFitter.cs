using Client.Match.Teams;
using Scene.Objects;
using Scene.Rendering;
using Scene.Views;

namespace Client.Ui.Sound.Effects;

/// <summary>Gives the particles beside it one colour of a team. A colour that the team does not have changes nothing.</summary>
public sealed class TeamColorFitter : Component
{
    [ViewSetting] private readonly string _colorId = string.Empty;

    public void SetColor(Effect particles, TeamColorData data)
    {
        if (data.GetTeamColor(_colorId) is { } color)
        {
            particles.Colors = [color.Color];
        }
    }
}

/// <summary>Gives them one colour after the other while they live.</summary>
public sealed class TeamGradientFitter : Component
{
    [ViewSetting] private readonly string _gradientId = string.Empty;

    public void SetGradient(Effect particles, TeamColorData data)
    {
        if (data.GetTeamGradient(_gradientId)?.Gradient is { } gradient)
        {
            particles.ColorOverLifetime = gradient.Evaluate;
        }
    }
}
