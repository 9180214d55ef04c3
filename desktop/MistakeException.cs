namespace Sixaside;

/// <summary>Nothing is wrong with the game: whoever has typed the command reads this and can put it right.</summary>
internal sealed class MistakeException(string message) : Exception(message);
