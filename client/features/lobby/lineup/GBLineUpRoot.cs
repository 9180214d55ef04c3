using Client.Core;
using Client.Ui.Screens;
using Client.Ui.Screens.Back;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Lobby.LineUp;

/// <summary>The team on the pitch, seen from above.</summary>
public sealed class GBLineUpRoot : GBScreen<ILineUpModuleInternal>
{
    [ViewPart] private readonly Button _backButton = null!;
    [ViewPart] private readonly GBBalance _starsBalance = null!;
    [ViewPart] private readonly GBBalance? _gemsBalance = null;
    private SceneObject _stage = null!;

    /// <summary>Where the formation stands.</summary>
    [field: ViewPart("fieldRoot")]
    public SceneObject FieldRoot { get; } = null!;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _stage = World.Views.Create("LineUpStage");
        _backButton.Clicked += _module.OnBackButtonPressed;

        // Its place stays free: the title does not move.
        SubscribeToEvent<BackButtonVisibilityEvent>(e => _backButton.SceneObject.GetComponent<Canvas>()!.IsEnabled = e.IsVisible);
        SubscribeToEvent<SetSceneVisibilityEvent>(e => _stage.SetActive(e.IsVisible));
        SubscribeToEvent<PopulateLineUpEvent>(e =>
        {
            ShowBalances(e.StarsBalance, e.GemsBalance);
            e.PopulateSource.EndWith(() => e.Formation.Populate(e.CardViewDatas)).Forget();
        });
        SubscribeToEvent<RefreshAthletesDataEvent>(e => ShowBalances(e.StarsBalance, e.GemsBalance));
    }

    protected override void ManagedCleanup() => _stage.Destroy();

    private void ShowBalances(int stars, int gems)
    {
        _starsBalance.Show(stars);
        _gemsBalance?.Show(gems);
    }
}
