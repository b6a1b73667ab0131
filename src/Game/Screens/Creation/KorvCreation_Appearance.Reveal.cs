using Korvu.Audio;
using Korvu.Engine.Tweens;
using Korvu.FTUE.Events;
using Korvu.Game.Screens.Popups;
using Quorvell.Events;

namespace Korvu.Game.Screens.Creation;

// Reveals the traits one by one with each tap, or all at once after a long press.
public sealed partial class KorvCreation_Appearance
{
    public void UI_ButtonDown()
    {
        buttonDown = true;
        if (!revealCalled && enableHoldToSkip && HasCreature)
            holdRoutine = StartRoutine(RevealAllAfterHold());
    }

    /// <summary>A release counts as a tap, unless a long press has already revealed everything.</summary>
    public void UI_ButtonUp()
    {
        if (!buttonDown || !HasCreature)
            return;
        buttonDown = false;
        holdTween?.Kill();
        holdRoutine?.Stop();
        holdDownBar.Amount = 0;
        holdDownBarAnimator.Hide();
        if (unlockStage < stages.Length)
            UnlockTrait();
        if (kavomariNamed || !revealCalled || !allowNaming)
            return;
        Hint.SetActive(false);
        popup.UIPanelService.GetPopup<PNL_TextInputPopup>(General_UIPanelIds.TextInput)
            .Show(LocIDs.DeckBuilding_EnterKavomariName, OnKorvuNameSet, PlayfabKorvuNameData.MaxNameLength,
                () => Hint.SetActive(true)).Forget();
    }

    string GetTrait(int stage) => unlockData.korvuData.GetUniqueTraitName(GetTraitAtStage(stage));

    /// <summary>Plays the reveals one after the other, even if the player taps faster.</summary>
    IEnumerator PlayReveals()
    {
        while (true)
            yield return revealQueue.TryDequeue(out var reveal) ? reveal : null;
    }

    void UnlockTrait()
    {
        if (++unlockStage >= stages.Length)
            return;
        traitPips[unlockStage].Tap();
        if (unlockStage < stages.Length - 1)
            holdToSkipText.Set(LocIDs.KorvCreation_TapForNext,
                [PF_TraitPipTweenController.NameOf(stages[unlockStage + 1])]);
        revealQueue.Enqueue(AnimateKorvuOpening(unlockStage));
        EventManager.Fire(this, new Au_TraitReveal_Button());
    }

    IEnumerator AnimateKorvuOpening(int stage)
    {
        var (pip, trait) = (traitPips[stage], GetTrait(stage));
        pip.Reveal(false);
        var info = pip.traitPipInfo!;
        SetBackgroundToRarity(info.rareColour, info.epicColour, info.legendaryColour, info.time);
        RTManager.StartRoutine(RTManager.PlayUnlockEffect(info.rarity));
        yield return Wait.Seconds(info.time);
        EventManager.Fire(this, new Au_KorvuTraitType(trait));
        // A long press may have revealed everything meanwhile.
        if (revealCalled)
            yield break;
        AddTraitToModel(stage);
        if (stage == stages.Length - 1)
            FinishUnlockingTraits();
    }

    IEnumerator RevealAllAfterHold()
    {
        holdDownBar.Amount = 0;
        holdDownBarAnimator.Show();
        holdTween = Tween.Of(holdDownBar.Object, holdDownTime, amount => holdDownBar.Amount = amount).With(Ease.Linear);
        yield return Wait.Seconds(holdDownTime * 0.2f);
        Hint.SetActive(true);
        yield return Wait.Seconds(holdDownTime * 0.8f);
        revealQueue.Clear();
        revealRunner = null;
        foreach (var pip in traitPips.Where(static pip => !pip.revealed))
            pip.Reveal(false);
        if (revealCalled)
            yield break;
        buttonDown = false;
        FinishUnlockingTraits();
    }

    void AddTraitToModel(int traitDepth)
    {
        if (!blackListedTraited.Contains(GetTrait(traitDepth)))
            RTManager.AddTrait(unlockData.korvuData, GetTraitAtStage(traitDepth));
        RTManager.SetAllToSilouette();
    }

    void FinishUnlockingTraits()
    {
        revealCalled = true;
        if (unlockStage < stages.Length)
        {
            // The builder needs one trait before it can build the whole creature.
            AddTraitToModel(0);
            unlockStage = stages.Length;
            holdDownBarAnimator.Hide();
        }
        revealRunner?.Stop();
        var rarity = unlockData.korvuData.rarity;
        SetBackgroundToRarity(rarity == KorvuRarityEnum.Rare ? 1 : 0, rarity == KorvuRarityEnum.Epic ? 1 : 0,
            rarity == KorvuRarityEnum.Legendary ? 1 : 0,
            finalBackgroundTime);
        rarityText.Set(RarityStyle.NameOf(rarity));
        rarityText.TextColour = RarityStyle.ColorOf(rarity);
        rarityText.Object.Parent!.SetActive(true);
        Hint.SetActive(false);
        RTManager.PlayEvolveEffect();
        RTManager.Play(KorvuAnimationType.TraitReveal);
        RTManager.BuildWithoutSilouette();
        EventManager.Fire(this, new KorvuRevealedEvent());
        StartRoutine(AllowNaming());
    }

    IEnumerator AllowNaming()
    {
        yield return Wait.Seconds(NamingDelay);
        // Waits until the tutorial's dialogue is closed.
        yield return Wait.For(() => FocusScope.AllowsKeyboard(Object));
        allowNaming = true;
        Hint.SetActive(true);
        holdToSkipText.Set(LocIDs.KorvCreation_TapToContinue);
    }

    void SetBackgroundToRarity(float rareColour, float epicColour, float legendaryColour, float time)
    {
        foreach (var (value, target) in (ReadOnlySpan<(string, float)>)
            [("_Rarevalue", rareColour), ("_Epicvalue", epicColour), ("_Legendaryvalue", legendaryColour)])
        {
            var from = traitBackgroundMaterial.Get(value).X;
            Tween.Of(Object, time, amount => traitBackgroundMaterial.Set(value, from + (target - from) * amount));
        }
    }
}
