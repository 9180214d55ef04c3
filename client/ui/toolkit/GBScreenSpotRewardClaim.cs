using System.Numerics;
using Client.Core.Animation;
using Client.Ui.Sound;
using Scene.Animation;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Ui.Toolkit;

/// <summary>A reward that pops up where it was claimed. Make one and show it: it goes by itself.</summary>
public sealed class GBScreenSpotRewardClaim : Component
{
    [ViewSetting] private readonly string? _sound = null;
    [ViewSetting] private readonly float _showDuration = 1.5f;
    [ViewSetting] private readonly Vector3 _instantiationOffset = default;
    [ViewPart] private readonly RectTransform _effectSpot = null!;
    [ViewPart] private readonly SceneObject _energyReward = null!;
    [ViewPart] private readonly SceneObject _athleteXPReward = null!;
    [ViewPart] private readonly SceneObject _energyValueObject = null!;
    [ViewPart] private readonly SceneObject _athleteXPValueObject = null!;
    [ViewPart] private readonly Label _energyValueLabel = null!;
    [ViewPart] private readonly Label _athleteXPValueLabel = null!;

    public enum RewardType
    {
        Energy = 0,
        AthleteXP = 1,
        EnergyAndAthleteXP = 2,
    }

    public bool IsPlaying { get; private set; }

    /// <param name="position">In pixels from the lower left corner of the window, as touches are.</param>
    /// <param name="type">What was claimed.</param>
    /// <param name="parent">On which canvas that is.</param>
    /// <param name="energyLabel">How much energy; nothing shows no amount.</param>
    /// <param name="athleteXPLabel">How much for the athletes.</param>
    public void Show(Vector2 position, RewardType type, Canvas parent, string energyLabel = "", string athleteXPLabel = "")
    {
        if (IsPlaying)
        {
            return;
        }

        IsPlaying = true;
        _effectSpot.Position = new Vector3(position / parent.Scale, _effectSpot.Position.Z) + _instantiationOffset;
        _energyReward.SetActive(type != RewardType.AthleteXP);
        _athleteXPReward.SetActive(type != RewardType.Energy);
        ShowAmount(_energyValueObject, _energyValueLabel, energyLabel);
        ShowAmount(_athleteXPValueObject, _athleteXPValueLabel, athleteXPLabel);
        SceneObject.GetComponent<Animator>().TrySetTrigger("Show");
        InterfaceSound.Play(_sound);
        StartRoutine(Play());
    }

    [Operation]
    public void OnAnimationFinished() => SceneObject.Destroy();

    protected override void OnDisable() => IsPlaying = false;

    private static void ShowAmount(SceneObject place, Label label, string text)
    {
        place.SetActive(text.Length > 0);
        label.Text = text;
    }

    private IEnumerator<Wait> Play()
    {
        yield return Wait.Seconds(_showDuration);
        IsPlaying = false;
    }
}
