namespace Client.Ui.Widgets.Components;

/// <summary>A screen's components, for the placeholders on it.</summary>
public sealed record PopulateComponentEvent(IReadOnlyList<ComponentData> Components);
