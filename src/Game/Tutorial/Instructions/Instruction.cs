using Korvu.Game.Tutorial.Blackboards;
using Quorvell.Events;

namespace Korvu.Game.Tutorial.Instructions;

/// <summary>A step of the tutorial, such as a text or a pause.</summary>
public abstract class Instruction
{
    /// <summary>If this is false, the next instruction does not wait for this one.</summary>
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

    public virtual void OnInstructionComplete() { }

    public void CompleteInstruction()
    {
        OnInstructionComplete();
        InstructionComplete?.Invoke(this);
    }

    protected void CompleteOnEvent<T>() where T : struct
    {
        EventManager.Listen<T>(OnEvent);

        void OnEvent(object sender, T data)
        {
            EventManager.RemoveListener<T>(OnEvent);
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
