using Client.Core;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Ui.Screens.Back;

public sealed class GBLobbyBackButtonModule : BaseSceneBehaviour<ILobbyBackButtonModuleInternal>
{
    [ViewPart] private readonly SceneObject _leftCorner = null!;
    [ViewPart] private readonly SceneObject _rightCorner = null!;
    [ViewPart] private readonly Button _leftButton = null!;
    [ViewPart] private readonly Button _rightButton = null!;

    public Canvas Canvas => SceneObject.GetComponent<Canvas>()!;

    protected override void ManagedAwake()
    {
        _leftButton.Clicked += _module.UserPressedBackButton;
        _rightButton.Clicked += _module.UserPressedBackButton;
        SubscribeToEvent<BackButtonVisibilityEvent>(e => SceneObject.SetActive(e.IsVisible));
        SubscribeToEvent<SetButtonLocationEvent>(e =>
        {
            // In no corner there would be no way back.
            if (Enum.IsDefined(e.Corner))
            {
                _leftCorner.SetActive(e.Corner == BackButtonCorner.Left);
                _rightCorner.SetActive(e.Corner == BackButtonCorner.Right);
            }
        });
    }
}
