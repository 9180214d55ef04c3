/*
 * Lets callers run any action and get events or a failure.
 */
using Engine.Board;
using Engine.Board.Events;

namespace Engine.Actions.Execute;

public interface IActionExecute
{
    GPEResult<List<BoardEvent>> Execute();
}
