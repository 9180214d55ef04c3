using System.Globalization;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Lobby;

/// <summary>A small number at a corner: so many things wait there. Without any it is not seen. Some only say that there is something.</summary>
public sealed class BadgeBehaviour : Component
{
    [ViewPart] private readonly Label _badgeAmount = null!;
    [ViewSetting] private readonly bool _alwaysSingle = false;

    public void Populate(Badge? badge)
    {
        var isOn = badge is { Amount: > 0 };
        _badgeAmount.Text = !isOn ? string.Empty : _alwaysSingle ? "!" : badge!.Amount.ToString(CultureInfo.InvariantCulture);
        SceneObject.SetActive(isOn);
    }

    // Hidden until "Populate" gives it a number.
    protected override void Awake() => SceneObject.SetActive(_badgeAmount.Text.Length > 0);
}
