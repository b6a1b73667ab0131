/*
 * Gives match steps typed access to the match before Begin runs. OnInstructionStart is sealed so
 * that subclasses cannot skip the check, which throws if the blackboard is null or of another
 * type.
 */
using Korvu.Game.Tutorial.Blackboards;

namespace Korvu.Game.Tutorial.Instructions;

public abstract class MatchInstruction : Instruction
{
    protected GameplayBlackboard Match { get; private set; } = null!;

    protected static GameplayUIManager Screen => GameplayService.gameplayUIManager!;

    public sealed override void OnInstructionStart()
    {
        Match = blackboard as GameplayBlackboard ?? throw new InvalidOperationException(
            $"Invalid blackboard of type {blackboard?.GetType().Name}. Cannot run {Name}. "
            + "Must be of type GameplayBlackboard");
        Begin();
    }

    protected abstract void Begin();

    protected static CardID ToCardID(int cardID) => new(cardID, _isGold: false);
}
