namespace Client.Ui.Screens.Back;

/// <summary>One way back for screens that have no such button of their own.</summary>
public interface ILobbyBackButtonModule
{
    void HideButton();

    void ShowButton();

    /// <param name="onBackAction">What every press does from now on.</param>
    void SetBackButton(Action onBackAction);

    void SetButtonLocation(BackButtonCorner corner);
}

public interface ILobbyBackButtonModuleInternal
{
    void UserPressedBackButton();
}
