/*
 * Runs a list of instructions in order and raises InstructionSetComplete when they are done.
 * StartInstruction starts one and, if it is not sequential, goes straight on to the next.
 * Otherwise OnInstructionComplete moves on once nothing is in flight.
 */
using Korvu.Game.Tutorial.Blackboards;

namespace Korvu.Game.Tutorial.Instructions;

/// <summary>A scene in the script of the tutorial, such as "The first blow".</summary>
public class InstructionSet(string name, params IEnumerable<Instruction> instructions)
{
    readonly List<Instruction> instructions = [.. instructions];
    FTUEBlackboard? blackboard;

    public string Name { get; } = name;

    public int currentIndex { get; private set; }

    /// <summary>
    /// Counts the instructions that have started but not completed.
    /// </summary>
    public int inFlightInstructions { get; private set; }

    public event Action<InstructionSet>? InstructionSetComplete;

    public List<Instruction> GetInstructions() => instructions;

    public void AddBlankInstruction<K>() where K : Instruction, new() => instructions.Add(new K());

    /// <summary>
    /// The instructions are cloned without their subscribers, so the copy can run without
    /// completing steps of this set.
    /// </summary>
    public InstructionSet Copy() => new(Name, instructions.Select(static instruction => instruction.Copy()));

    public void Cleanup() => instructions.Clear();

    public virtual void StartInstructionSet(FTUEBlackboard _blackboard)
    {
        if (instructions.Count == 0)
        {
            OnAllInstructionsComplete();
            return;
        }
        Log.Info("Start Instruction Set: " + Name);
        (currentIndex, inFlightInstructions, blackboard) = (0, 0, _blackboard);
        StartInstruction(0);
    }

    public virtual void StartInstruction(int index)
    {
        currentIndex = index;
        inFlightInstructions++;
        instructions[index].InstructionComplete += OnInstructionComplete;
        instructions[index].StartInstruction(blackboard!);
        // Completing an instruction may have led to Cleanup, which empties the list.
        if (currentIndex >= instructions.Count)
            return;
        // currentIndex may be greater than index by now, because an instruction can complete at once and start the
        // next one.
        var latestStartedInstruction = instructions[currentIndex];
        Log.Info("Start Instruction: " + latestStartedInstruction.Name);
        if (!latestStartedInstruction.sequential)
            NextInstruction();
    }

    public virtual void NextInstruction()
    {
        if (currentIndex < instructions.Count - 1)
            StartInstruction(currentIndex + 1);
        else if (inFlightInstructions <= 0)
            OnAllInstructionsComplete();
    }

    public virtual void OnInstructionComplete(Instruction instruction)
    {
        instruction.InstructionComplete -= OnInstructionComplete;
        inFlightInstructions = Math.Max(inFlightInstructions - 1, 0);
        // Waits for all started instructions. If A is not sequential and B is, both run together
        // with a count of 2, and C starts when the count is back at 0.
        if (inFlightInstructions == 0)
            NextInstruction();
    }

    public virtual void OnAllInstructionsComplete() => InstructionSetComplete?.Invoke(this);
}
