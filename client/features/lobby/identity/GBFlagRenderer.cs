using System.Numerics;
using Client.Core;
using Scene.Animation;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Lobby.Identity;

/// <summary>
/// Flags in a row, of which one is shown large. The row begins with the player's own, and after the last one it begins anew: any number
/// is the place of a flag.
/// </summary>
public sealed class GBFlagRenderer : BaseSceneBehaviour<IPlayerIdentityModuleInternal>
{
    // How far from the large flag each picture of the row lies, in the order of the view's file.
    private static readonly int[] Neighbours = [-2, -1, 1, 2, 0];

    private const float ScrollWay = 120f;
    private const float ScrollSeconds = 0.12f;

    [ViewPart] private readonly RawTexture _flagImage = null!;
    [ViewPart("flagChoice")] private readonly List<RawTexture> _flagChoices = [];
    private List<string> _allFlagsList = [];
    [ViewSetting] private readonly float _delayInSecondsBetweenFlags = 0.04f;
    private Routine? _scroll;

    public string GetFlagSignature(int index) => _allFlagsList[index % _allFlagsList.Count];

    public void ActivateFlagAtIndex(int index)
    {
        _flagImage.Texture = GetFlagSignature(index);
        foreach (var (picture, distance) in _flagChoices.Zip(Neighbours))
        {
            var place = index + distance;
            picture.IsEnabled = place >= 0;
            picture.Texture = GetFlagSignature(Math.Max(place, 0));
        }
    }

    public void ScrollFlagsToRight(int index) => Scroll(index, ScrollWay);

    public void ScrollFlagsToLeft(int index) => Scroll(index, -ScrollWay);

    protected override void ManagedAwake() => SubscribeToEvent<CreateRandomPlayerFlagsEvent>(e =>
    {
        _allFlagsList = [.. Enumerable.Range(0, e.AmountToCreate).Select(_ => e.FlagComponentsDataSo.GenerateRandomFlagSignature(Random.Shared))];
        if (e.HomeFlag is { } own)
        {
            // Players who only change their name keep their flag.
            _allFlagsList.Insert(0, own);
        }
    });

    private void Scroll(int index, float way)
    {
        _scroll?.Stop();
        _scroll = StartRoutine(ScrollTo(index, way));
    }

    /// <summary>The old flag goes to the other side, and the next one comes from that of the arrow.</summary>
    private IEnumerator<Wait> ScrollTo(int index, float way)
    {
        var flag = _flagImage.SceneObject.GetComponent<RectTransform>()!;
        yield return Wait.For(Move(flag.Shift.X, -way));
        _flagImage.IsEnabled = false;
        yield return Wait.Seconds(_delayInSecondsBetweenFlags);
        _flagImage.IsEnabled = true;
        ActivateFlagAtIndex(index);
        yield return Wait.For(Move(way, 0f));

        IEnumerator<Wait> Move(float from, float to)
        {
            var move = World.Tweens.Value(from, to, ScrollSeconds, x => flag.Shift = new Vector2(x, 0f)).With(Ease.Out).For(this);
            yield return Wait.Until(() => !move.IsRunning);
        }
    }
}
