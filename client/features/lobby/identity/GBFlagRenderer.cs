using System.Numerics;
using Client.Core;
using Scene.Animation;
using Scene.Layout;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Lobby.Identity;

/// <summary>
/// Flags in a row, of which one is shown large. The row begins with the first flag, and after the last one it begins anew: any number is
/// the place of a flag.
/// </summary>
public sealed class GBFlagRenderer : BaseSceneBehaviour<IPlayerIdentityModuleInternal>
{
    // How far from the large flag each picture of the row lies, in the order of the view's file.
    private static readonly int[] Neighbours = [-2, -1, 1, 2, 0];

    private const float ScrollWay = 120f;
    private const float ScrollSeconds = 0.25f;

    [ViewPart] private readonly RawTexture _flagImage = null!;
    [ViewPart("flagChoice")] private readonly List<RawTexture> _flagChoices = [];
    private List<string> _allFlagsList = [];
    private Tween? _scroll;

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

    protected override void ManagedAwake() => SubscribeToEvent<CreateRandomPlayerFlagsEvent>(e => _allFlagsList =
        [.. Enumerable.Range(0, e.AmountToCreate).Select(_ => e.FlagComponentsDataSo.GenerateRandomFlagSignature(Random.Shared))]);

    /// <summary>The next flag comes from the side of the arrow.</summary>
    private void Scroll(int index, float way)
    {
        ActivateFlagAtIndex(index);
        var flag = _flagImage.SceneObject.GetComponent<RectTransform>()!;
        _scroll?.Kill();
        _scroll = World.Tweens.Value(way, 0f, ScrollSeconds, x => flag.Shift = new Vector2(x, 0f)).With(Ease.Out).For(this);
    }
}
