using Client.Core;
using Client.Server;
using Client.Ui.Screens.Instantiation;
using Client.Ui.Widgets;

namespace Client.Features.Summary;

/// <summary>Puts widgets into their places. One that cannot be made is left out; everything else is shown without it.</summary>
internal sealed class SummaryLoader(BaseClient client) : ClientPart(client)
{
    [Neighbour] private readonly IInitializeFlexWidgets _listeners = null!;
    [Neighbour] private readonly ISeamlessInstantiatorModule _instantiator = null!;
    [Neighbour] private readonly IFlexibleFrameService _frames = null!;

    public async Task<TWidget?> Load<TWidget>(IFlexPlaceholder? place, ServerWidgetData? source)
        where TWidget : FlexWidget
    {
        if (place is null || source is null)
        {
            return null;
        }

        await _instantiator.TakeTurn();
        if (await _frames.LoadWidget<TWidget>(place, source, stretchToPlaceholder: false) is not { } widget)
        {
            return null;
        }

        _listeners.Initialize(widget);
        return widget;
    }
}
