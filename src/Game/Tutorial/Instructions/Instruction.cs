using Korvu.Game.Tutorial.Blackboards;
using Quorvell.Events;

namespace Korvu.Game.Tutorial.Instructions;

/// <summary>One step of the tutorial, such as a text, a pause or a wait for an action of the player.</summary>
public abstract class Instruction
{
    /// <summary>If true, the next step waits until this step and all steps before it are complete.</summary>
    public bool sequential = true;

    protected Instruction() => Name = GetType().Name;

    public string Name { get; }

    /// <summary>The data that all steps of one tutorial stage share.</summary>
    public FTUEBlackboard? blackboard { get; set; }

    public event Action<Instruction>? InstructionComplete;

    public void StartInstruction(FTUEBlackboard board)
    {
        blackboard = board;
        OnInstructionStart();
    }

    public abstract void OnInstructionStart();

    /// <summary>Called just before <see cref="InstructionComplete"/> is raised.</summary>
    public virtual void OnInstructionComplete() { }

    public void CompleteInstruction()
    {
        OnInstructionComplete();
        InstructionComplete?.Invoke(this);
    }

    /// <summary>Completes the step with the next event of this type.</summary>
    protected void CompleteOn<T>() where T : struct
    {
        EventManager.Listen<T>(OnEvent);

        void OnEvent(object sender, T message)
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
