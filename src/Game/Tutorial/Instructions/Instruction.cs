using Korvu.Game.Tutorial.Blackboards;
using Quorvell.Events;

namespace Korvu.Game.Tutorial.Instructions;

/// <summary>One step of the tutorial. What it is told is set in the script; it ends when it says so.</summary>
public abstract class Instruction
{
    /// <summary>The next step waits until this one and all before it are done.</summary>
    public bool sequential = true;

    protected Instruction() => Name = GetType().Name;

    public string Name { get; }

    public FTUEBlackboard? blackboard { get; set; }

    public event Action<Instruction>? InstructionComplete;

    public void StartInstruction(FTUEBlackboard board)
    {
        blackboard = board;
        OnInstructionStart();
    }

    public abstract void OnInstructionStart();

    /// <summary>Runs before anybody hears of the end.</summary>
    public virtual void OnInstructionComplete() { }

    public void CompleteInstruction()
    {
        OnInstructionComplete();
        InstructionComplete?.Invoke(this);
    }

    /// <summary>Ends the step with the next event of this kind.</summary>
    protected void CompleteOn<T>() where T : struct
    {
        EventManager.Listen<T>(End);

        void End(object sender, T happened)
        {
            EventManager.RemoveListener<T>(End);
            CompleteInstruction();
        }
    }

    internal Instruction Copy()
    {
        var copy = (Instruction)MemberwiseClone();
        copy.InstructionComplete = null;
        return copy;
    }
}
