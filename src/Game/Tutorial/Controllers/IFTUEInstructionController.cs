/*
 * Lets a caller start, follow and clean up a stage without knowing its blackboard type.
 */
using Korvu.Game.Tutorial.Instructions;

namespace Korvu.Game.Tutorial.Controllers;

/// <summary>Plays one stage of the tutorial.</summary>
public interface IFTUEInstructionController
{
    event Action? AllInstructionsComplete;

    event Action<InstructionSet>? InstructionSetComplete;

    void StartController();

    void Cleanup();
}
