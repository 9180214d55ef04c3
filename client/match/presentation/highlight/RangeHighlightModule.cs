using Client.Core;
using Client.Core.Controllers;
using Client.Core.Records;
using Client.Features.Skills;
using Client.Match.Input;

namespace Client.Match.Presentation.Highlight;

public sealed class RangeHighlightData : BaseDataRecord
{
    public HashSet<InputButtonType> AllowedHighlights { get; } = [];

    /// <summary>What was last told to each button.</summary>
    public Dictionary<InputButtonType, ButtonHighlightType> CurrentHighlightStates { get; } = [];

    public override string GetJSONName() => "rangeHighlights";
}

/// <summary>
/// Lets a button blink when its action comes into range. It then stays quiet until the athlete has acted: a button that goes on and off
/// with every step of an opponent would only be in the way.
/// </summary>
[RegisteredAs<IRangeHighlightModule>]
public sealed class RangeHighlightModule(BaseClient client)
    : BaseModule<RangeHighlightData>(client), IRangeHighlightModule, IGPEEventsController
{
    private IMatchInputModule _input = null!;
    private IActionConverter _actions = null!;

    public override void OnInit()
    {
        _input = _client.Modules.Get<IMatchInputModule>();
        _actions = _client.Modules.Get<IActionConverter>();
    }

    public void AllowHighlight(InputButtonType buttonType, bool isAllowed)
    {
        if (isAllowed)
        {
            _moduleData.AllowedHighlights.Add(buttonType);
            return;
        }

        _moduleData.AllowedHighlights.Remove(buttonType);
        _moduleData.CurrentHighlightStates[buttonType] = ButtonHighlightType.None;
    }

    public void AllowAll(bool isAllowed)
    {
        foreach (var button in Enum.GetValues<InputButtonType>())
        {
            AllowHighlight(button, isAllowed);
        }
    }

    public void CancelAll()
    {
        foreach (var button in Enum.GetValues<InputButtonType>())
        {
            Cancel(button);
        }
    }

    public void Cancel(InputButtonType buttonType)
    {
        if (_moduleData.CurrentHighlightStates.ContainsKey(buttonType))
        {
            Show(buttonType, ButtonHighlightType.None);
        }
    }

    public void OnEventReceived(GPEEventData eventData)
    {
        if (eventData is not GPEEventDataWithData<IReadOnlyList<string>> { Data: var actionIds })
        {
            return;
        }

        foreach (var button in actionIds.Select(_actions.ToButtonType))
        {
            if (eventData.Type == GPEeventType.OutOfRange)
            {
                _input.SetButtonHighlight(button, ButtonHighlightType.None);
            }
            else if (eventData.Type == GPEeventType.InRange)
            {
                if (_moduleData.CurrentHighlightStates.GetValueOrDefault(button) != ButtonHighlightType.None)
                {
                    return;
                }

                if (_moduleData.AllowedHighlights.Contains(button))
                {
                    Show(button, ButtonHighlightType.Blink);
                }
            }
        }
    }

    private void Show(InputButtonType button, ButtonHighlightType highlight)
    {
        _input.SetButtonHighlight(button, highlight);
        _moduleData.CurrentHighlightStates[button] = highlight;
    }
}
