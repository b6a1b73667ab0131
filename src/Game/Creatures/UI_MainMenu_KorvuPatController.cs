/*
 * Turns the movement of a held pointer into pats of the Korvu, with animation, effect and sound.
 * PatKavomari starts a routine that compares pointer positions at intervals and hands the outcome
 * to SetPatState until the touch ends, while StopPatKavomari ends everything at once. The
 * animator's pat parameter remembers whether a pat is running, so korvuAnimator must be set first.
 */
using Korvu.Engine.Animation;
using Korvu.Engine.Inputs;

namespace Korvu.Game.Creatures;

public sealed class UI_MainMenu_KorvuPatController : Component
{
    // MinSquaredMovement is less than one pixel, so any movement of the pointer counts as a pat.
    const float CheckInterval = 0.075f, MinSquaredMovement = 0.05f;

    internal const string PatSound = "Kavomari_PetLoopStart";

    public KorvuController korvuController = null!;
    public SceneObject fxPat = null!;
    public Animator korvuAnimator = null!;

    Routine? detectionRoutine;

    public event Action? OnPatStarted;

    /// <summary>
    /// Copies the reference, so it has to be called again when the animation controller gets
    /// another animator.
    /// </summary>
    public void SetKorvuAnimController() => korvuAnimator = korvuController.korvuAnimationController.animator!;

    public void PatKavomari()
    {
        StopRoutine(detectionRoutine);
        detectionRoutine = StartRoutine(DetectPats());
    }

    public void StopPatKavomari()
    {
        StopRoutine(detectionRoutine);
        korvuAnimator.SetBool(KorvuAnimationController.PatActiveParameter, false);
        fxPat.SetActive(false);
        World.Audio.Stop(PatSound);
    }

    IEnumerator DetectPats()
    {
        var input = World.Input;
        while (input.TouchCount > 0 && input.GetTouch(0).Phase != TouchPhase.Ended)
        {
            var previousPosition = input.PointerPosition;
            yield return Wait.Seconds(CheckInterval);
            SetPatState(Vector2.DistanceSquared(previousPosition, input.PointerPosition) > MinSquaredMovement);
        }
        // Ends the last pat when the pointer is released; without this, sound and effect would go
        // on.
        SetPatState(false);
    }

    /// <summary>
    /// Runs after each check, but a pat starts only if the parameter is still false and the entry
    /// state isn't playing. A pointer that keeps moving therefore doesn't restart the sound or
    /// raise OnPatStarted every 0.075 seconds.
    /// </summary>
    void SetPatState(bool isPatted)
    {
        if (isPatted && !korvuAnimator.GetBool(KorvuAnimationController.PatActiveParameter)
            && korvuAnimator.CurrentState()?.Name != KorvuAnimationController.PatEntryStateName)
        {
            fxPat.SetActive(true);
            World.Audio.Play(PatSound);
            korvuController.korvuAnimationController.PlayAnimation(
                KorvuAnimationType.Pat, subState: 0, uniqueSubState: true);
            OnPatStarted?.Invoke();
        }
        korvuAnimator.SetBool(KorvuAnimationController.PatActiveParameter, isPatted);
        if (isPatted)
            return;
        World.Audio.Stop(PatSound, fadeOut: 0.3f);
        korvuController.korvuAnimationController.ResetTrigger(KorvuAnimationType.Pat);
        fxPat.SetActive(false);
    }
}
