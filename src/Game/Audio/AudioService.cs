/*
 * Builds the audio service's object and connects game events to sounds. The prefab puts the main
 * sound bank, this service and the button sounds on one object, with the emote voices and the
 * mixer effects on two child objects. InitEssentials then registers the card and tutorial sounds
 * and adds the listeners. An event without data maps straight to a sound id, while one with data
 * goes through a method that builds the id from its values. Music follows the states of two state
 * machines, and the end of a match can replace it.
 */
using Korvu.Audio;
using Korvu.UI;
using Quorvell.Events;

namespace Korvu.Game.Audio;

/// <summary>Plays sounds and music when events happen in the game.</summary>
public sealed class AudioService : Component, IServiceStandard
{
    /// <summary>
    /// Au_MusicInit uses the same ids to start the menu music only if the deck building music is
    /// not playing, so both classes must agree on them.
    /// </summary>
    internal const string MenuMusic = "Music_Menu", DeckBuildingMusic = "Music_DeckBuilding";

    /// <summary>
    /// ChangeVolume passes the member's name to the mixer as the group name, so renaming a member
    /// changes which group is addressed.
    /// </summary>
    public enum VolumeSoundTypes { Master = 0, Sfx = 1, Music = 2, UI = 3, Ambience = 4 }

    public static ServicePrefab Prefab { get; } = new(typeof(AudioService),
        new Template(nameof(AudioService), serviceObject =>
        {
            SoundFiles.AddMainBank(serviceObject);
            serviceObject.Add<AudioService>();
            serviceObject.Add<ButtonSounds>();
            EmoteVoices.AddVoices(new SceneObject("Emotes", serviceObject));
            var effects = new SceneObject("Effects", serviceObject);
            // The callbacks fill in the new components here because the mixer is only known once
            // the object has a scene and thus a world.
            effects.Add<Au_EffectController>(controller =>
            {
                controller.audioMixer = serviceObject.Scene.World.Audio.Mixer;
                // Adds one LFO for each discipline, six in all, because EchoByCost passes
                // (int)Discipline, from 0 to 5, to LFOAmount. A new enum member gets its LFO
                // without a change here.
                controller.lfo.AddRange(Enum.GetValues<DisciplineAudio>().Select(_ => new Au_EffectController.LFO()));
            });
            // Au_MixerData reads the mixer in its Start, so it must be set by then.
            effects.Add<Au_MixerData>(data => data.audioMixer = serviceObject.Scene.World.Audio.Mixer);
        }));

    /// <summary>
    /// Call this once for each service: a second call would add another handler to the state
    /// machines and another listener for each cue.
    /// </summary>
    public void InitEssentials()
    {
        MixerGroups.AddEffects(World.Audio);
        CardSounds.Register();
        TutorialVoices.Register();
        // The sound id is written out because it often differs from the name of the cue, and
        // several cues may share one sound.
        PlayOnEvent<Au_ShowDeckBuilder>("ShowDeckBuilder");
        PlayOnEvent<Au_GameModeSelection>("GameModeSelection");
        PlayOnEvent<Au_ShowDecks>("ShowDecks");
        PlayOnEvent<Au_DeckSelection>("DeckSelection");
        PlayOnEvent<Au_FindMatch>("FindMatch");
        PlayOnEvent<Au_Out>("UI_Out");
        PlayOnEvent<Au_In>("UI_In");
        PlayOnEvent<Au_Confirm>("UI_In");
        PlayOnEvent<Au_Skip>("UI_Skip");
        PlayOnEvent<Au_Clear>("UI_Clear");
        PlayOnEvent<Au_Loading>("LoadingPopup");
        PlayOnEvent<Au_LoadingComplete>("LoadingComplete");
        PlayOnEvent<Au_OpenPNLShop>("OpenPanelShop");
        PlayOnEvent<Au_OpenPNLQuests>("OpenPanelQuests");
        PlayOnEvent<Au_OpenPNLBattle>("OpenPanelBattle");
        PlayOnEvent<Au_OpenPNLKavomari>("OpenPanelKavomari");
        PlayOnEvent<Au_OpenPNLArmory>("OpenPaneArmory");
        PlayOnEvent<Au_StartLootBoxSequence>("StartLootBoxSequence");
        PlayOnEvent<Au_AccountCreationUp>("AccountCreationUp");
        PlayOnEvent<Au_ArmouryTabKorvus>("ArmouryTabKorvus");
        PlayOnEvent<Au_ArmouryTabCards>("ArmouryTabCards");
        PlayOnEvent<Au_ArmouryTabEmotes>("ArmouryTabEmotes");
        PlayOnEvent<Au_ArmouryTabPlinths>("ArmouryTabPlinths");
        PlayOnEvent<Au_TextPopupPanel>("PopupPanel");
        PlayOnEvent<Au_SettingsPanelUp>("PopupPanel");
        PlayOnEvent<Au_SocialPanelUp>("PopupPanel");
        PlayOnEvent<Au_ShowKorvuPowerPage>("PopupPanel");
        PlayOnEvent<Au_CurrenncyFlyoutTick>("FlyoutTick");
        PlayOnEvent<Au_BoostFLyoutTick>("BoostFlyoutTick");
        PlayOnEvent<Au_NotEnough>("NotEnough");
        PlayOnEvent<CloseRewardSequenceEvent>("Claim_Reward");
        PlayOnEvent<Au_ForgeMassBurn>("Forge_MassBurn");
        PlayOnEvent<Au_XPTick>("XPTick");
        PlayOnEvent<Au_XPBonusTick>("XPBonusTick");
        PlayOnEvent<Au_XPLevelUpTick>("XPLevelUpTick");
        PlayOnEvent<Au_ZozoveReward>("SoftCurrencyReceive");
        PlayOnEvent<Au_ShowShopPurchasePagePopup>("PopupPanel");
        PlayOnEvent<Au_PurchaseStoreIAP>("PurchaseIAP");
        PlayOnEvent<Au_AddCardToDeck>("AddCardToDeck");
        PlayOnEvent<Au_ShowDeckBuildCard>("ShowDeckBuildCard");
        PlayOnEvent<Au_DeckBuilding_EquipCard>("DeckBuilding_EquipCard");
        PlayOnEvent<Au_DeckBuilding_UnEquipCard>("DeckBuilding_UnEquipCard");
        PlayOnEvent<Au_DeckSelect>("DeckSelect");
        PlayOnEvent<Au_RetireKorvu>("RetireKorvu");
        PlayOnEvent<Au_ArmoryShowKorvuPanel>("ArmoryShowKorvuPanel");
        PlayOnEvent<Au_TraitReveal_Button>("TraitReveal_Button");
        // PlayOnEvent ignores the content of a cue, so cues whose values matter get their own
        // listener.
        EventManager.Listen<Au_TraitRarity>((_, cue) => TraitRevealRarity(cue._rarity));
        EventManager.Listen<Au_KorvuTraitType>((_, _) => { });
        // Inside the angle brackets CardAudio is the event struct, and in the lambda it is the
        // method below.
        EventManager.Listen<CardAudio>((_, cue) => CardAudio(cue));
        EventManager.Listen<Au_DisciplineSelection>((_, cue) => DisciplineSelection(cue.disciplineType));
        PlayOnEvent<Au_ShowPlayerGroupSequence>("ShowPlayerGroupSequence");
        PlayOnEvent<Au_ShowPlayerTextSequence>("ShowPlayerTextSequence");
        PlayOnEvent<Au_ShowOppositionGroupSequence>("ShowOppositionGroupSequence");
        PlayOnEvent<Au_ShowOppositionTextSequence>("ShowOppositionTextSequence");
        PlayOnEvent<Au_ShowEventClash>("ShowEventClash");
        PlayOnEvent<Au_HideEventClash>("HideEventClash");
        PlayOnEvent<Au_HandSelectionPopup>("PlayerDrawCards");
        PlayOnEvent<Au_ConfirmHandSelection>("UI_In");
        PlayOnEvent<Au_GameStart>("GameStart");
        PlayOnEvent<Au_CoinFlipStart>("CoinFlipStart");
        PlayOnEvent<Au_CoinFlipResults>("CoinFlipResults");
        PlayOnEvent<Au_PlayerDrawCards>("PlayerDrawCards");
        PlayOnEvent<Au_OpponentDrawCards>("OpponentDrawCards");
        PlayOnEvent<Au_OnCardSelected>("OnCardSelected");
        PlayOnEvent<Au_OnCardDeselected>("OnCardDeselected");
        PlayOnEvent<Au_StartCardDrag>("StartCardDrag");
        PlayOnEvent<Au_StopCardDrag>("StopCardDrag");
        PlayOnEvent<Au_MoveCardToGraveyard>("CardToGraveyard");
        PlayOnEvent<Au_AddCardToOpponentHand>("AddCardToOpponentHand");
        PlayOnEvent<Au_PreviewSelectedCard>("PreviewSelectedCard");
        PlayOnEvent<Au_HidePreviewedCard>("HidePreviewedCard");
        PlayOnEvent<Au_EndTurn>("EndTurn");
        PlayOnEvent<Au_AddSpellToBoard>("AddSpellToBoard");
        PlayOnEvent<Au_AddCreatureToBoard>("AddCreatureToBoard");
        PlayOnEvent<Au_AddWeaponToBoard>("AddWeaponToBoard");
        PlayOnEvent<Au_TargetingArrowSelected>("TargetingArrowSelected");
        PlayOnEvent<Au_TargetingArrowDeselected>("TargetingArrowDeselected");
        PlayOnEvent<Au_ProvokeHighlighting>("ProvokeHighlighting");
        PlayOnEvent<Au_GenericHighlighting>("GenericHighlight");
        PlayOnEvent<Au_ShowTurnPopup>("ShowTurnPopup");
        PlayOnEvent<Au_HideTurnPopup>("HideTurnPopup");
        PlayOnEvent<Au_MouseOverEndTurn>("MouseOverEndTurn");
        PlayOnEvent<Au_PlayerResigned>("PlayerResigned");
        PlayOnEvent<Au_ResignPopupClosed>("ResignPopupClosed");
        PlayOnEvent<Au_YesRematch>("YesRematch");
        PlayOnEvent<Au_NoRematch>("NoRematch");
        PlayOnEvent<Au_WaitingForRematch>("WaitingForRematch");
        PlayOnEvent<Au_ShowPostBattleResults>("ShowPostBattleResults");
        PlayOnEvent<Au_EORStingerWin>("EORStingerWin");
        PlayOnEvent<Au_EORStingerLose>("EORStingerLose");
        PlayOnEvent<Au_EORRewards>("EORRewardPop");
        PlayOnEvent<Au_LevelUp>("EORLevelUp");
        PlayOnEvent<Au_EORXPUnlock>("Reward_EORXPUnlock");
        PlayOnEvent<Au_EORZozoveUnlock>("Reward_EORZozoveUnlock");
        PlayOnEvent<Au_EORCardUnlock>("Reward_EORCardUnlock");
        PlayOnEvent<Au_EORChestUnlock>("Reward_EORChestUnlock");
        PlayOnEvent<Au_DisciplineUnlock>("Reward_EORDisciplineUnlock");
        PlayOnEvent<Au_FireBallActivate>("FireBallActivate");
        // This second listener for the same cue makes both sounds start from one event.
        PlayOnEvent<Au_FireBallActivate>("DogVOFireBallActivate");
        EventManager.Listen<Au_FightPlayer>((_, cue) => DealDamageToPlayer(cue.damageAmount));
        EventManager.Listen<Au_FightCreature>((_, cue) => DealDamageToCreature(cue.damageAmount));
        // The name must match that of the state machine exactly. An unknown name adds no handler
        // and raises no error.
        PlayMusicOnStateChange("Hub");
        PlayMusicOnStateChange("CardGame");
        // Leaves restartIfPlaying at its default, unlike the music of the states, which passes
        // false.
        EventManager.Listen<Au_EORStingerWinMusic>(() => World.Audio.PlayMusic("Music_WinSequence"));
        EventManager.Listen<Au_EORStingerLoseMusic>(() => World.Audio.PlayMusic("Music_LoseSequence"));
    }

    public void InitFinal() { }

    /// <summary>Sets a volume in percent.</summary>
    public static void ChangeVolume(VolumeSoundTypes type, float value) =>
        World.Current.Audio.SetGroupVolume(type.ToString(), value / 100);

    /// <summary>
    /// Only passes the type on, so the listener itself is written once, in the private overload.
    /// </summary>
    public void PlayOnEvent<T>(string _clipName) where T : struct => PlayOnEvent(typeof(T), _clipName);

    /// <summary>
    /// Plays two sounds together: rarity 2 gives RevealTrait_Epic and PFX_TraitReveal_Epic. A value
    /// outside 0 to 3 plays nothing.
    /// </summary>
    public void TraitRevealRarity(int traitRarity)
    {
        string? rarity = traitRarity switch { 0 => "Common", 1 => "Rare", 2 => "Epic", 3 => "Legendary", _ => null };
        if (rarity is null)
            return;
        World.Audio.Play("RevealTrait_" + rarity);
        World.Audio.Play("PFX_TraitReveal_" + rarity);
    }

    /// <summary>
    /// The numbers 88 to 93 are also the card set ids of the disciplines in CardSounds, so the two
    /// lists must stay in step. Unknown numbers give null and stay silent.
    /// </summary>
    public void DisciplineSelection(int disciplineType)
    {
        if (disciplineType switch
        {
            88 => "Select_Raderidaz",
            89 => "Select_Taekwondoje",
            90 => "Select_BiteThai",
            91 => "Select_WoofChun",
            92 => "Select_Grellkai",
            93 => "Select_ShyJitsu",
            94 => "Select_Shyjitsyu",
            _ => null,
        } is { } clipName)
            World.Audio.Play(clipName);
    }

    /// <summary>
    /// Action Play, set 88 and card 12 give Play_88_12. CardSounds builds its ids in the same form,
    /// so the parts and their order must match there.
    /// </summary>
    public void CardAudio(CardAudio card) => World.Audio.Play($"{card.action}_{card.setId}_{card.cardNumber}");

    /// <summary>
    /// A damage of 6 gives Player_AttackUnderlayer_Medium. The prefix Player_ is the only
    /// difference from the sound for creatures.
    /// </summary>
    public void DealDamageToPlayer(float damage) =>
        World.Audio.Play("Player_AttackUnderlayer_" + GetDamageSize(damage));

    public void DealDamageToCreature(float damage) => World.Audio.Play("AttackUnderlayer_" + GetDamageSize(damage));

    /// <summary>Currently unused.</summary>
    public void OnServerInitialized() => World.Audio.PlayMusic("Music_Splash", restartIfPlaying: false);

    /// <summary>
    /// The listener stays registered after the component is destroyed, so the check for IsAlive
    /// keeps a dead service silent. The type name of the sender goes along as the caller, which
    /// handlers of Played such as the one in ButtonSounds receive.
    /// </summary>
    void PlayOnEvent(Type cueType, string clipName) => EventManager.Listen(cueType, sender =>
    {
        if (this.IsAlive())
            World.Audio.Play(clipName, caller: sender.GetType().Name);
    });

    /// <summary>
    /// Looks the state machine up once, so it must be ready before InitEssentials runs, or its
    /// states will not change the music. Because restartIfPlaying is false, going from MainMenu to
    /// AccountCreation, which share a track, lets it play on.
    /// </summary>
    void PlayMusicOnStateChange(string stateMachineName)
    {
        // Some tests and tools have no state machines.
        if (GameFSM.FSMReady
            && GameFSM.FSM.States.FirstOrDefault(state => state.Name == stateMachineName) is StateMachine stateMachine)
            stateMachine.OnStateEntered += state =>
                World.Audio.PlayMusic(GetMusic(state.Name), restartIfPlaying: false);
    }

    /// <summary>Returns "" for a state without its own music, so that the current music continues.</summary>
    static string GetMusic(string stateName) => stateName switch
    {
        "MainMenu" or "AccountCreation" => MenuMusic,
        "KavomariCreation" or "DeckBuilding" => DeckBuildingMusic,
        _ => "",
    };

    /// <summary>
    /// The lower limit is inclusive and the upper one is not: 5 is Small, 5.5 and 7 are Medium, and
    /// 8 is Heavy. Zero is Small too.
    /// </summary>
    static string GetDamageSize(float damage) => damage <= 5 ? "Small" : damage < 8 ? "Medium" : "Heavy";
}
