using Korvu.Game.Tutorial.Blackboards;
using Quorvell.Events;

namespace Korvu.Game.Tutorial.Instructions;

/// <summary>
/// One step of the tutorial. The script sets its properties, and the step decides when it is complete.
/// </summary>
public abstract class Instruction
{
    /// <summary>If true, the next step waits until this step and all steps before it are complete.</summary>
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

    /// <summary>Called before listeners are told that the step is complete.</summary>
    public virtual void OnInstructionComplete() { }

    public void CompleteInstruction()
    {
        OnInstructionComplete();
        InstructionComplete?.Invoke(this);
    }

    /// <summary>Completes the step with the next event of this type.</summary>
    protected void CompleteOn<T>() where T : struct
    {
        EventManager.Listen<T>(End);

        void End(object sender, T message)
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
