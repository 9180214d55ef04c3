using Client.Core.Animation;
using Client.Server;
using Client.Ui.Widgets;
using Scene.Objects;

namespace Client.Features.Summary.Widgets;

/// <summary>A card after a match. It comes as things stood before, and shows in its turn how the match has moved them.</summary>
public abstract class SummaryCard<TPayload> : FlexWidget
{
    public override void Populate(WidgetData data)
    {
        base.Populate(data);
        Populate(((TypedWidgetData<TPayload>)data).MappedPayload!);
    }

    /// <summary>Ends when everything has been shown.</summary>
    public Task StartActivateAnimation() => this.Play(Activate());

    protected abstract void Populate(TPayload payload);

    protected abstract IEnumerator<Wait> Activate();
}

/// <summary>Hands a card of the summary what the server says about its subject.</summary>
/// <param name="type">The subject, as the server calls it.</param>
/// <param name="asset">The card's view.</param>
internal sealed class SummaryCardMapper<TPayload>(string type, string asset) : IFlexWidgetMapper
{
    public bool CanMap(string? widgetType) => widgetType == type;

    public WidgetData Map(ServerWidgetData serverData) =>
        new TypedWidgetData<TPayload> { Type = type, Asset = asset, MappedPayload = serverData.Payload.ToObject<TPayload>() };
}
