namespace Sixaside.Ui;

/// <summary>Where the pictures of a sheet lie.</summary>
/// <param name="Cell">The pixels of each, margin included.</param>
/// <param name="Margin">How many of them are left free on each side.</param>
/// <param name="Icons">The upper left corner of each.</param>
internal sealed record IconIndex(int Cell, float Margin, IReadOnlyDictionary<string, float[]> Icons);
