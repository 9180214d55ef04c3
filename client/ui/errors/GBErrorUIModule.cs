using Client.Core;
using Client.Server;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Ui.Errors;

/// <summary>A popup whose bar fills while the game tries by itself. When it has given up, there is a button.</summary>
public sealed class GBErrorUIModule : BaseSceneBehaviour<IErrorUIModuleInternal>
{
    // The bar rushes to its end when there is nothing left to wait for.
    private const float InterpolationSpeed = 5f;

    [ViewPart] private readonly Button _button = null!;
    [ViewPart] private readonly Slider _progressBar = null!;

    private ErrorData _error = null!;
    private Routine? _filling;
    private bool _wasPressed;

    public void Fill(ErrorData error, float seconds)
    {
        _error = error;
        StartFilling(() => _progressBar.Value + (World.Time.UnscaledDeltaTime / seconds));
    }

    public void Activate()
    {
        StartFilling(() => _progressBar.Value + ((1.01f - _progressBar.Value) * World.Time.UnscaledDeltaTime * InterpolationSpeed));
        _button.SceneObject.SetActive(true);
    }

    public void Close()
    {
        StopRoutine(_filling);
        SceneObject.GetComponent<Animator>()!.SetTrigger("Hide");
    }

    [Operation]
    public void OnCloseAnimationFinished()
    {
        SceneObject.Destroy();
        if (_wasPressed)
        {
            _module.OnOkClick(_error);
        }
    }

    protected override void ManagedAwake() => _button.Clicked += Press;

    private void Press()
    {
        // Once: each press more would begin the popup's way out anew.
        _button.IsInteractable = false;
        _wasPressed = true;
        Close();
    }

    private void StartFilling(Func<float> next)
    {
        StopRoutine(_filling);
        _filling = StartRoutine(Fill());

        IEnumerator<Wait> Fill()
        {
            while (_progressBar.Value < 1f)
            {
                yield return Wait.NextStep;
                _progressBar.Value = next();
            }
        }
    }
}
