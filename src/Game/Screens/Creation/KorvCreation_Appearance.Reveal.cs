/*
 * Turns taps into a queue of reveals. UI_ButtonUp calls UnlockTrait, which moves unlockStage on
 * and queues an animation, and PlayQueuedReveals plays the animations one after another. The last
 * of them calls FinishUnlockingTraits, which a long press reaches directly through
 * RevealAllAfterHold. unlockStage counts taps and can run ahead of what is visible, while
 * revealCalled tells that the reveal is over. After that AllowNaming waits, and only then does a
 * tap open the naming popup.
 */
using Korvu.Audio;
using Korvu.Engine.Tweens;
using Korvu.FTUE.Events;
using Korvu.Game.Screens.Popups;
using Quorvell.Events;

namespace Korvu.Game.Screens.Creation;

// A tap reveals one trait of the new Korvu. A long press reveals all traits.
public sealed partial class KorvCreation_Appearance
{
    public void UI_ButtonDown()
    {
        buttonDown = true;
        // Each press starts the long press while the reveal is still going on, and UI_ButtonUp
        // stops it again if the button is released in time.
        if (!revealCalled && enableHoldToSkip && HasKorvu)
            holdRoutine = StartRoutine(RevealAllAfterHold());
    }

    public void UI_ButtonUp()
    {
        // RevealAllAfterHold clears buttonDown when it finishes the reveal, so letting go after a
        // full long press does not count as a tap as well.
        if (!buttonDown || !HasKorvu)
            return;
        buttonDown = false;
        holdTween?.Kill();
        holdRoutine?.Stop();
        holdDownBar.Amount = 0;
        holdDownBarAnimator.Hide();
        if (unlockStage < revealOrder.Length)
            UnlockTrait();
        // Naming needs a finished reveal and the end of the wait in AllowNaming, and it is offered
        // only until the Korvu has a name.
        if (kavomariNamed || !revealCalled || !allowNaming)
            return;
        TapHint.SetActive(false);
        popup.UIPanelService.GetPopup<PNL_TextInputPopup>(General_UIPanelIds.TextInput)
            .Show(LocIDs.DeckBuilding_EnterKavomariName, OnKorvuNameSet, PlayfabKorvuNameData.MaxNameLength,
                () => TapHint.SetActive(true)).Forget();
    }

    string GetTraitName(int stage) => unlockData.korvuData.GetUniqueTraitName(GetTraitAtStage(stage));

    IEnumerator PlayQueuedReveals()
    {
        // Runs until it is stopped. Yielding a reveal holds the loop until that reveal has ended,
        // and null waits for the next frame while the queue is empty.
        while (true)
            yield return revealQueue.TryDequeue(out var reveal) ? reveal : null;
    }

    void UnlockTrait()
    {
        // unlockStage is the index of the trait tapped last. With six traits, the sixth tap makes
        // it 5. A further tap raises it to 6 and returns here, and from then on UI_ButtonUp no
        // longer calls this method.
        if (++unlockStage >= revealOrder.Length)
            return;
        traitPips[unlockStage].Tap();
        // The hint names the category that comes next, so it stays unchanged for the last trait.
        if (unlockStage < revealOrder.Length - 1)
            holdToSkipText.Set(LocIDs.KorvCreation_TapForNext,
                [PF_TraitPipTweenController.GetCategoryNameId(revealOrder[unlockStage + 1])]);
        // The stage is handed over as a value, because further taps may raise unlockStage before
        // this animation gets its turn.
        revealQueue.Enqueue(AnimateKorvuOpening(unlockStage));
        EventManager.Fire(this, new Au_TraitReveal_Button());
    }

    IEnumerator AnimateKorvuOpening(int stage)
    {
        var (pip, trait) = (traitPips[stage], GetTraitName(stage));
        pip.Reveal(lateReveal: false);
        var info = pip.traitPipInfo!;
        SetBackgroundToRarity(info.rareColour, info.epicColour, info.legendaryColour, info.time);
        RTManager.StartRoutine(RTManager.PlayUnlockEffect(info.rarity));
        yield return Wait.Seconds(info.time);
        EventManager.Fire(this, new Au_KorvuTraitType(trait));
        // A long press may have finished the reveal during the wait. The model is then complete,
        // and adding a trait now would turn it back into a silhouette.
        if (revealCalled)
            yield break;
        AddTraitToModel(stage);
        if (stage == revealOrder.Length - 1)
            FinishUnlockingTraits();
    }

    IEnumerator RevealAllAfterHold()
    {
        holdDownBar.Amount = 0;
        holdDownBarAnimator.Show();
        holdTween = Tween.Start(holdDownBar.Object, holdDownTime, amount => holdDownBar.Amount = amount)
            .WithEase(Ease.Linear);
        // The wait is split so that the hint appears after a fifth of the hold. With a
        // holdDownTime of 2 it shows after 0.4 seconds, and everything is revealed after 2.
        yield return Wait.Seconds(holdDownTime * 0.2f);
        TapHint.SetActive(true);
        yield return Wait.Seconds(holdDownTime * 0.8f);
        // Drops the reveals that have not started, as the loop below opens their pips at once.
        revealQueue.Clear();
        // Keeps FinishUnlockingTraits from stopping the current reveal, which must still fire Au_KorvuTraitType.
        revealQueueRoutine = null;
        foreach (var pip in traitPips.Where(static pip => !pip.revealed))
            pip.Reveal(lateReveal: false);
        // The last queued reveal may have ended during the hold and finished everything already,
        // and the final effects must not play twice.
        if (revealCalled)
            yield break;
        buttonDown = false;
        FinishUnlockingTraits();
    }

    void AddTraitToModel(int stage)
    {
        // A listed trait is not added to the model, but the silhouette is applied again in either
        // case.
        if (!blackListedTraited.Contains(GetTraitName(stage)))
            RTManager.AddTrait(unlockData.korvuData, GetTraitAtStage(stage));
        RTManager.SetAllToSilouette();
    }

    void FinishUnlockingTraits()
    {
        revealCalled = true;
        if (unlockStage < revealOrder.Length)
        {
            // BuildWithoutSilouette needs at least one trait to know which Korvu to build.
            AddTraitToModel(0);
            // Makes later taps skip UnlockTrait, also when a long press has left some traits
            // untapped.
            unlockStage = revealOrder.Length;
            holdDownBarAnimator.Hide();
        }
        // After the last tap this method runs inside the queue's own routine, so this ends the
        // loop around it while the lines below still run. After a long press the field is null and
        // the current reveal goes on.
        revealQueueRoutine?.Stop();
        var rarity = unlockData.korvuData.rarity;
        // At most one of the three amounts is 1. For any other rarity all are 0, and the
        // background fades back.
        SetBackgroundToRarity(rarity == KorvuRarityEnum.Rare ? 1 : 0, rarity == KorvuRarityEnum.Epic ? 1 : 0,
            rarity == KorvuRarityEnum.Legendary ? 1 : 0,
            finalBackgroundTime);
        rarityText.Set(RarityStyle.GetNameTextId(rarity));
        rarityText.TextColour = RarityStyle.GetColor(rarity);
        rarityText.Object.Parent!.SetActive(true);
        TapHint.SetActive(false);
        RTManager.PlayEvolveEffect();
        RTManager.Play(KorvuAnimationType.TraitReveal);
        RTManager.BuildWithoutSilouette();
        EventManager.Fire(this, new KorvuRevealedEvent());
        StartRoutine(AllowNaming());
    }

    IEnumerator AllowNaming()
    {
        yield return Wait.Seconds(NamingDelay);
        // A dialogue of the tutorial may still be open.
        yield return Wait.Until(() => FocusScope.AllowsKeyboard(Object));
        allowNaming = true;
        TapHint.SetActive(true);
        holdToSkipText.Set(LocIDs.KorvCreation_TapToContinue);
    }

    void SetBackgroundToRarity(float rareAmount, float epicAmount, float legendaryAmount, float seconds)
    {
        foreach (var (uniform, to) in (ReadOnlySpan<(string, float)>)
            [("_Rarevalue", rareAmount), ("_Epicvalue", epicAmount), ("_Legendaryvalue", legendaryAmount)])
        {
            // The fade starts from the material's current value, so a new one carries on where an
            // earlier one left off. From 0.4 to 1, half the progress gives 0.7.
            var from = traitBackgroundMaterial.Get(uniform).X;
            Tween.Start(Object, seconds,
                progress => traitBackgroundMaterial.Set(uniform, from + (to - from) * progress));
        }
    }
}
