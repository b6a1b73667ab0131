/*
 * Checks which sounds the game starts, and when the sounds of cards and of the tutorial are loaded
 * and released. The constructor creates an AudioService in a fresh world and records the id of
 * each sound that starts in playedSoundIds. The tests then fire events, click buttons or call the
 * service, and compare that list with the expected ids. Loaded sounds and event listeners are
 * static state, so they are cleared around the tests.
 */
using Korvu.Audio;
using Korvu.Engine.Inputs;
using Korvu.Environment;
using Korvu.Game.Audio;
using Korvu.Records.Content;
using Quorvell.Events;

namespace Korvu.Game.Tests.Audio;

public sealed class AudioServiceTests : IDisposable
{
    readonly World world = new();
    readonly AudioService service;
    /// <summary>
    /// Holds the ids in the order in which the sounds started. Tests that check several sounds in a
    /// loop clear it before each one.
    /// </summary>
    readonly List<string> playedSoundIds = [];

    public AudioServiceTests()
    {
        GameFrameworkBootstrapper.ResetStatics();
        // Tests of other classes may have left sounds of cards loaded.
        StaticAudioLoadingManager.UnloadAllInGameAudioData();
        service = AudioService.Prefab.Template.Instantiate<AudioService>();
        service.InitEssentials();
        world.Audio.PlaysShortSounds = true;
        world.Audio.Played += (id, _) => playedSoundIds.Add(id);
    }

    /// <summary>
    /// The static sounds and events would outlive this test, so they are reset here before the
    /// world goes.
    /// </summary>
    public void Dispose()
    {
        StaticAudioLoadingManager.UnloadAllInGameAudioData();
        EventManager.Init();
        world.Dispose();
    }

    [Fact]
    public void Every_audio_event_plays_a_sound_unless_it_is_meant_to_be_silent()
    {
        string[] silentEvents =
        [
            "Au_AttackWhoosh", "Au_EORChestObtained", "Au_HideDeckBuildingScreen", "Au_MusicSplash",
            "Au_RemoveCardFromDeck", "Au_KorvuCreation", "Au_StopSleepingZs", "Au_KorvuTraitType",
            "Au_SpellCardTrigger",
        ];
        // The event types are known only at run time, so the generic Fire has to be called by
        // reflection. Single throws if there is not exactly one such method.
        var fireMethod = typeof(EventManager).GetMethods()
            .Single(method => method is { Name: "Fire", IsGenericMethod: true });
        // The events are found by namespace and name prefix, so a new event type is tested without
        // a change here. It needs a constructor without parameters, or a case of its own like
        // Au_DisciplineSelection.
        foreach (var eventType in typeof(Au_In).Assembly.GetTypes()
            .Where(type => type.Namespace == "Korvu.Audio" && type.Name.StartsWith("Au_")))
        {
            // A sound that several events share does not start twice in quick succession.
            world.RunFrame(realSeconds: 1);
            playedSoundIds.Clear();
            // The ids of disciplines start at 88. The default, 0, would be silent.
            var audioEvent = eventType == typeof(Au_DisciplineSelection)
                ? new Au_DisciplineSelection(disciplineType: 88) : Activator.CreateInstance(eventType)!;
            fireMethod.MakeGenericMethod(eventType).Invoke(null, [this, audioEvent]);
            var isSilent = playedSoundIds.Count == 0;
            // This fails in both directions: when a listed event makes a sound and when an
            // unlisted one makes none. The type name is the message, because the loop would
            // otherwise not tell which event failed.
            Assert.True(isSilent == silentEvents.Contains(eventType.Name), eventType.Name);
        }
    }

    [Fact]
    public void Every_sound_named_in_the_code_exists()
    {
        // The last three entries build ids from the names of enum members, so adding a member
        // requires a new sound, or two for an arena: "Music_" and "AMB_" followed by its name.
        string[] soundIds =
        [
            "Claim_Reward", "FTUE_Attention_1", "Kavomari_PetLoopStart", "OpenEmotePanel", "CancelEmote", "PlayerEmote",
            "EnemyEmote", "SpellActivate", "XPTick",
            "ANM_RankNew_On", "UpgradeDegree", "UpgradeDegreeTwoStars", "UpgradeBelt", "UpgradeBeltTwoStars",
            "EOR_Star_1", "EOR_Star_2", "EOR_BeltChange",
            "EOR_Add", "EOR_Remove", "EOR_GainStar", "EOR_LoseStar", "Music_Menu", "Music_DeckBuilding",
            "Music_WinSequence", "Music_LoseSequence",
            .. Enum.GetNames<Au_ButtonClickAudio.SoundEffects>(),
            .. Enum.GetNames<KorvPower>().Select(power => "KorvuAbilities_" + power),
            .. Enum.GetNames<EnvironmentId>().SelectMany(arena => new[] { "Music_" + arena, "AMB_" + arena }),
        ];
        Assert.DoesNotContain(soundIds, id => !world.Audio.Has(id));
    }

    [Fact]
    public void Every_button_plays_exactly_one_sound()
    {
        // The last button has an action that fires an event with a sound. Its expected list holds
        // "NotEnough" alone, so that sound must take the place of the usual click sound.
        var screen = new SceneObject("Screen");
        (Button Button, string SoundId)[] buttons =
        [
            (screen.AddButton(LocIDs.Confirm_Next, Tone.Gold).WithShortcut(Key.Enter)
                .WithShortcut(Key.Escape), "UI_Confirm"),
            (screen.AddCloseButton(), "UI_Cancel"),
            (screen.AddIconButton("world", Tone.Plum), "UI_Tick"),
            (screen.AddMainButton(LocIDs.Battle_Play), "UI_Play"),
            (screen.AddButton(LocIDs.Confirm_Ok, Tone.Green,
                () => EventManager.Fire(this, new Au_NotEnough())), "NotEnough"),
        ];
        foreach (var (button, soundId) in buttons)
        {
            // In a frame in which a sound has already started, a button plays none.
            world.RunFrame(realSeconds: 1);
            playedSoundIds.Clear();
            button.Click();
            // The whole list is compared, so a second sound fails the test as much as a missing
            // one.
            Assert.Equal([soundId], playedSoundIds);
        }
    }

    /// <summary>
    /// The rows surround the limits: 5 is still Small and 5.5 is Medium, 7.9 is still Medium and 8
    /// is Heavy.
    /// </summary>
    [Theory]
    [InlineData(0, "Small"), InlineData(5, "Small"), InlineData(5.5f, "Medium"),
        InlineData(7.9f, "Medium"), InlineData(8, "Heavy")]
    public void More_damage_makes_a_heavier_sound(float damage, string weight)
    {
        EventManager.Fire(this, new Au_FightPlayer(damage));
        EventManager.Fire(this, new Au_FightCreature(damage));
        // Both events run in the same frame, and damage to a player and to a creature must choose
        // the same weight, each with its own prefix.
        Assert.Equal(["Player_AttackUnderlayer_" + weight, "AttackUnderlayer_" + weight], playedSoundIds);
    }

    [Fact]
    public void A_revealed_trait_and_a_fireball_play_two_sounds_each()
    {
        service.TraitRevealRarity(traitRarity: 3);
        EventManager.Fire(this, new Au_FireBallActivate());
        Assert.Equal(["RevealTrait_Legendary", "PFX_TraitReveal_Legendary", "FireBallActivate",
            "DogVOFireBallActivate"], playedSoundIds);
    }

    [Fact]
    public void Unknown_rarities_and_disciplines_are_silent()
    {
        // The service has sounds for rarities up to 3 and for ids up to 94, although the last discipline is 93.
        service.TraitRevealRarity(traitRarity: 4);
        service.DisciplineSelection(disciplineType: 95);
        Assert.Empty(playedSoundIds);
    }

    [Fact]
    public void A_selected_discipline_plays_its_sound()
    {
        // 94 is the highest id with a sound, since the test above shows that 95 is silent.
        service.DisciplineSelection(disciplineType: 94);
        Assert.Equal(["Select_Shyjitsyu"], playedSoundIds);
    }

    [Fact]
    public void Every_card_has_sounds_that_can_be_unloaded()
    {
        foreach (var card in GameTables.Shipped.CardRules)
        {
            // The key joins the set and the card, as in "0_2", and the ids of the card's sounds
            // end with it.
            var key = $"{card.cardSetID}_{card.currentId}";
            Assert.NotNull(StaticAudioLoadingManager.LoadInGameAudioData(key));
            // A card's sounds are loaded when the card is played, so the loading starts the card's "Play" sound.
            var soundPlayedOnLoading = playedSoundIds[^1];
            // Loading must start the "Play" sound last, because only the newest entry of the list
            // is examined.
            Assert.Equal($"Play_{key}", soundPlayedOnLoading);
            // A sound may be known and still have no variants to play, so the variants are checked
            // as well.
            Assert.All(["Play_", "Attack_"], prefix => Assert.NotEmpty(world.Audio.Find(prefix + key)!.Variants));
        }
        StaticAudioLoadingManager.UnloadAllInGameAudioData();
        Assert.Empty(StaticAudioLoadingManager.ingameAudioResourceDictionary!);
    }

    [Fact]
    public void An_unknown_card_has_no_sounds() =>
        Assert.Null(StaticAudioLoadingManager.LoadInGameAudioData("0_none"));

    /// <summary>
    /// Loading the same card twice returns the same object, which counts its uses in linkedCards.
    /// The count is read once, after both loads, and the loop then releases one use per round. The
    /// sound must still exist before each release and be gone after the last.
    /// </summary>
    [Fact]
    public void Sounds_are_active_only_while_a_card_uses_them()
    {
        const string cardKey = "0_2", soundId = "Attack_" + cardKey;
        var sounds = StaticAudioLoadingManager.LoadInGameAudioData(cardKey)!;
        Assert.Same(sounds, StaticAudioLoadingManager.LoadInGameAudioData(cardKey));
        for (var remainingUses = sounds.linkedCards; remainingUses > 0; remainingUses--)
        {
            Assert.True(world.Audio.Has(soundId));
            StaticAudioLoadingManager.RemoveInGameAudioUse(sounds);
        }
        Assert.False(world.Audio.Has(soundId));
    }

    [Fact]
    public void Every_text_of_the_tutorial_has_a_voice()
    {
        // The voices have to be loaded first, because Has finds only sounds that are loaded.
        StaticAudioLoadingManager.LoadFTUEAudioData("VO/_Au_FTUEDialogue");
        Assert.All(FTUEIDFinder.SoundNameByTextId.Values, soundId => Assert.True(world.Audio.Has(soundId)));
    }

    [Fact]
    public void Voices_of_the_tutorial_are_heard_until_they_are_unloaded()
    {
        StaticAudioLoadingManager.LoadFTUEAudioData("VO/_Au_FTUEDialogue");
        world.Audio.Play("Tut_Cost");
        // One block of samples may still be silent, so blocks are rendered until one is clearly
        // audible. The test fails after 60 seconds.
        Assert.True(SpinWait.SpinUntil(() => RenderPeakLevel() > 0.1f, TimeSpan.FromSeconds(60)));
        StaticAudioLoadingManager.UnloadFTUEAudioData();
        world.RunFrame(realSeconds: 0.1f);
        Assert.False(world.Audio.Has("Tut_Cost"));
    }

    /// <summary>
    /// Renders the next block of 9600 samples and returns its greatest distance from zero. Samples
    /// swing to both sides of zero, hence the absolute value.
    /// </summary>
    float RenderPeakLevel()
    {
        var samples = new float[9600];
        world.Audio.Mixer.Render(samples);
        return samples.Max(Math.Abs);
    }
}
