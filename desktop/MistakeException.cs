namespace Sixaside;

/// <summary>A mistake in the command line, not in the game. Its message tells how to put it right.</summary>
internal sealed class MistakeException(string message) : Exception(message);
