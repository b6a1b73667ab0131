/*
 * Setup subscribes UpdateExpression to the animation controller, so that each change of state
 * decides anew about the expression, the toggled objects and, if enforced, the mask of sub-states.
 * CleanUp unsubscribes and switches them off. Both do nothing if the builder has no
 * KorvuAnimationController.
 */
namespace Korvu.Game.Creatures.Assembly;

/// <summary>Adds a facial expression, permanently or during certain animations.</summary>
public sealed class KorvuTraitBuilder_TraitAnimationOverlay : KorvuTraitBuilderBase
{
    public KorvuTraitAnimationOverlays AnimationOverlay;
    public List<KorvuTraitActivationAnimations> animationActivation = [];
    public List<SceneObject> toggleObjectsOnAnimationState = [];
    public bool enforceSubStateMask;
    public KorvuTraitActivationAnimations subStateMask = new();

    public bool setup;
    public KorvuAnimationController? animationController;

    public override void Setup()
    {
        animationController = builderController.Get<KorvuAnimationController>();
        if (animationController is null)
            return;
        animationController.OnStateChanged += UpdateExpression;
        // The event reports later changes, so the state that the Korvu is already in must be
        // applied by hand.
        UpdateExpression(animationController.currentState, animationController.uniqueSubStateID,
            animationController.controller.korvuArea);
        setup = true;
    }

    public override void CleanUp()
    {
        if (animationController is null)
            return;
        animationController.OnStateChanged -= UpdateExpression;
        SetExpressionAndObjectsActive(false);
        if (enforceSubStateMask)
            animationController.SetRandomAnimStatesMask([]);
    }

    void UpdateExpression(KorvuAnimationType state, int subState, KorvuAreas area)
    {
        if (animationActivation.Count == 0)
        {
            SetExpressionAndObjectsActive(true);
            return;
        }
        SetExpressionAndObjectsActive(animationActivation.Exists(entry => entry.Matches(state, subState, area)));
        // A forbidden area gets an empty list, the same value with which CleanUp resets the mask.
        // Other states leave the mask as it is, and an empty animationActivation returns before
        // this step.
        if (enforceSubStateMask && state == subStateMask.type)
            animationController!.SetRandomAnimStatesMask(subStateMask.AllowsArea(area) ? subStateMask.subStates : []);
    }

    void SetExpressionAndObjectsActive(bool active)
    {
        animationController!.SetSwitchState(AnimationOverlay, active);
        // The flag is still false during the first update in Setup, which therefore changes only
        // the expression.
        if (!setup)
            return;
        foreach (var toggledObject in toggleObjectsOnAnimationState)
            toggledObject.SetActive(active);
    }
}
