using Client.Core;

namespace Client.Match.Input;

/// <summary>Play waits for the user's pass. The button blinks for newcomers at once, for all others when they seem to have forgotten.</summary>
internal sealed class KickOffReminder(IMatchInputModuleInternal module, Broadcaster panel)
{
    private const float Patience = 3f;

    private float _waited;

    private bool IsShown => _waited > (module.IsExperienced ? Patience : 0f);

    public void Update(bool isUsersKickOff, float seconds)
    {
        var wasShown = IsShown;
        _waited = isUsersKickOff ? _waited + seconds : 0f;
        if (IsShown != wasShown)
        {
            var highlight = IsShown ? ButtonHighlightType.Blink : ButtonHighlightType.None;
            panel.Broadcast(new SetInputHighlightEvent(InputButtonType.Pass, highlight));
        }
    }
}
