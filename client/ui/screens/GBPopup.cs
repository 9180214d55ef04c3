using Client.Core;
using Client.Core.Animation;
using Scene.Animation;
using Scene.Input;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Ui.Screens;

/// <summary>
/// A popup that is a part of its screen: made with it, and hidden until it is wanted. Each button "closeButton" takes it away.
/// </summary>
public abstract class GBPopup<TModule> : BaseSceneBehaviour<TModule>
    where TModule : class
{
    [ViewPart("closeButton")] private readonly List<Button> _closeButtons = [];
    private bool _isLeaving;

    /// <summary>Not when it is on its way out.</summary>
    public bool IsOpen { get; private set; }

    public void CloseWindow()
    {
        if (!IsOpen)
        {
            return;
        }

        _isLeaving = true;
        SetOpen(isOpen: false);
        OnClosing();
        if (SceneObject.IsActiveInHierarchy)
        {
            StartRoutine(Hide());
        }
        else
        {
            Leave();
        }
    }

    protected void Open()
    {
        // It may be on its way out.
        StopAllRoutines();
        _isLeaving = false;
        SceneObject.SetActive(true);
        SetOpen(isOpen: true);
        SceneObject.GetComponentInChildren<Animator>()?.Play("Show");

        // Wherever the focus was when it was closed last.
        var first = SceneObject.GetComponentsInChildren<Button>().FirstOrDefault(button => button.FocusRule == FocusRule.First);
        World.Input.Focus.Set(first ?? _closeButtons.FirstOrDefault());
    }

    /// <summary>It begins to go.</summary>
    protected virtual void OnClosing()
    {
    }

    /// <summary>It is gone.</summary>
    protected virtual void OnHidden()
    {
    }

    protected override void ManagedAwake() => _closeButtons.ForEach(button => button.Clicked += CloseWindow);

    /// <summary>What goes does not come back with its screen.</summary>
    protected override void OnDisable()
    {
        if (_isLeaving)
        {
            Leave();
        }
    }

    /// <summary>What is on its way out cannot be pressed.</summary>
    private void SetOpen(bool isOpen)
    {
        IsOpen = isOpen;
        if (SceneObject.GetComponentInChildren<CanvasGroup>(includeInactive: true) is { } group)
        {
            (group.IsInteractable, group.BlocksTouches) = (isOpen, isOpen);
        }
    }

    private IEnumerator<Wait> Hide()
    {
        yield return Wait.For(SceneObject.GetComponentInChildren<Animator>().PlayToEnd("Hide"));
        Leave();
    }

    private void Leave()
    {
        _isLeaving = false;
        SceneObject.SetActive(false);
        OnHidden();
    }
}
