using Scene.Objects;

namespace Scene.Widgets;

/// <summary>Something open beside other things. No arrow leads out of it or into it: it opens and closes by keys of its own.</summary>
public sealed class FocusGroup : Component;
