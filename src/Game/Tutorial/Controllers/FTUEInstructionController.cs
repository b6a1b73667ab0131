/*
 * Runs instruction sets one after another on a shared blackboard. StartController copies the sets,
 * assembles the blackboard and starts the first set; each completion then advances the index and
 * starts the next, until AllInstructionsComplete is raised. Subclasses that must prepare a screen
 * override StartController and call the base method when they are ready.
 */
using Korvu.Game.Tutorial.Blackboards;
using Korvu.Game.Tutorial.Instructions;

namespace Korvu.Game.Tutorial.Controllers;

/// <summary>Plays the instruction sets of one tutorial stage in order.</summary>
public abstract class FTUEInstructionController<T> : Component, IFTUEInstructionController
    where T : FTUEBlackboard, new()
{
    protected T? blackboard;
    int currentInstructionSetIndex;
    /// <summary>
    /// Stays false until the sets have been copied, so that Cleanup does not touch the configured
    /// ones.
    /// </summary>
    bool instructionsInitialised;

    public List<InstructionSet> instructionSets { get; set; } = [];

    public InstructionSet CurrentInstructionSet => instructionSets[currentInstructionSetIndex];

    public event Action? AllInstructionsComplete;

    public event Action<InstructionSet>? InstructionSetComplete;

    public virtual void Cleanup()
    {
        Object.Destroy();
        blackboard?.Clear();
        blackboard = null;
        // After the last set, the index equals the count and CurrentInstructionSet would throw.
        if (!instructionsInitialised || currentInstructionSetIndex >= instructionSets.Count)
            return;
        // An instruction that is still waiting must not start the next set.
        CurrentInstructionSet.InstructionSetComplete -= OnInstructionSetComplete;
        CurrentInstructionSet.Cleanup();
    }

    public virtual void StartController()
    {
        if (instructionSets.Count == 0)
            throw new InvalidOperationException("Cannot start an FTUEController without any instructions");
        instructionSets = instructionSets.ConvertAll(static set => set.Copy());
        instructionsInitialised = true;
        blackboard = new T();
        blackboard.AssembleBlackboardData();
        StartInstruction(0);
    }

    public virtual void StartInstruction(int index)
    {
        // Subscribes before starting, so that a set that completes immediately is not missed.
        instructionSets[index].InstructionSetComplete += OnInstructionSetComplete;
        instructionSets[index].StartInstructionSet(blackboard!);
    }

    public virtual void OnInstructionSetComplete(InstructionSet set)
    {
        set.InstructionSetComplete -= OnInstructionSetComplete;
        // Raised before the index advances, so listeners still see the finished set as
        // CurrentInstructionSet.
        InstructionSetComplete?.Invoke(set);
        if (++currentInstructionSetIndex < instructionSets.Count)
            StartInstruction(currentInstructionSetIndex);
        else
            OnAllInstructionsComplete();
    }

    public virtual void OnAllInstructionsComplete() => AllInstructionsComplete?.Invoke();
}
