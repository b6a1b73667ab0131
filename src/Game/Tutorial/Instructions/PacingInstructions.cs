namespace Korvu.Game.Tutorial.Instructions;

/// <summary>A step that takes its time, whatever the player does.</summary>
public abstract class TimedInstruction : Instruction
{
    public sealed override void OnInstructionStart()
    {
        var seconds = Begin();
        GlobalCoroutine.StartGlobalCoroutine(Wait());

        IEnumerator Wait()
        {
            yield return Engine.Routines.Wait.Seconds(seconds);
            CompleteInstruction();
        }
    }

    /// <summary>Starts it, and says how long it takes.</summary>
    protected abstract float Begin();
}

public sealed class DelayInstruction : TimedInstruction
{
    public float delayTime;

    protected override float Begin() => delayTime;
}

public sealed class FadeToBlackInstruction : TimedInstruction
{
    public float duration = 1;

    protected override float Begin()
    {
        blackboard!.ftueOverlayService.FadeToBlack(duration);
        return duration;
    }
}

public sealed class UnfadeFromBlack : TimedInstruction
{
    public float duration = 1;

    protected override float Begin()
    {
        blackboard!.ftueOverlayService.UnFadeFromBlack(duration);
        return duration;
    }
}

/// <summary>Lets nothing on the screens answer the player.</summary>
public sealed class BlockInputInstruction : Instruction
{
    public override void OnInstructionStart()
    {
        blackboard!.ftueOverlayService.BlockInput();
        CompleteInstruction();
    }
}

/// <summary>Whoever is asked to do something may answer by doing it.</summary>
public sealed class LetClicksThroughInstruction : Instruction
{
    public override void OnInstructionStart()
    {
        blackboard!.ftueOverlayService.LetClicksThrough();
        CompleteInstruction();
    }
}

public sealed class UnblockInputInstruction : Instruction
{
    public override void OnInstructionStart()
    {
        blackboard!.ftueOverlayService.UnblockInput();
        CompleteInstruction();
    }
}
