/*
 * Sets the tutorial's pace by waiting, fading the screen and limiting input. A TimedInstruction
 * calls Begin once and completes itself after the number of seconds that Begin returns. The input
 * instructions complete at once instead, so their effect outlasts them until another instruction
 * changes it.
 */
namespace Korvu.Game.Tutorial.Instructions;

public abstract class TimedInstruction : Instruction
{
    public sealed override void OnInstructionStart()
    {
        // Begin runs here and not in the coroutine, so the effect starts immediately and its
        // duration is read a single time.
        var seconds = Begin();
        GlobalCoroutine.StartGlobalCoroutine(CompleteLater());

        IEnumerator CompleteLater()
        {
            yield return Wait.Seconds(seconds);
            CompleteInstruction();
        }
    }

    /// <summary>Starts the instruction and returns its duration in seconds.</summary>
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
        // The same duration drives the fade and the wait, so with the default of 1 the instruction
        // completes after one second of fading.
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

/// <summary>From now on, clicks and keys do nothing except continue the tutorial.</summary>
public sealed class BlockInputInstruction : Instruction
{
    public override void OnInstructionStart()
    {
        blackboard!.ftueOverlayService.BlockInput();
        CompleteInstruction();
    }
}

/// <summary>From now on, clicks work as usual, but keys only continue the tutorial.</summary>
public sealed class UnblockClicksButNotKeysInstruction : Instruction
{
    public override void OnInstructionStart()
    {
        blackboard!.ftueOverlayService.UnblockClicksButNotKeys();
        CompleteInstruction();
    }
}

/// <summary>
/// Counterpart to the two instructions above, whose effect stays in force after they complete.
/// </summary>
public sealed class UnblockInputInstruction : Instruction
{
    public override void OnInstructionStart()
    {
        blackboard!.ftueOverlayService.UnblockInput();
        CompleteInstruction();
    }
}
