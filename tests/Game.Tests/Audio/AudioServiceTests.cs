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
    readonly List<string> playedSounds = [];

    public AudioServiceTests()
    {
        GameFrameworkBootstrapper.ResetStatics();
        // Earlier tests may not have unloaded the sounds of their cards.
        StaticAudioLoadingManager.UnloadAllInGameAudioData();
        service = AudioService.Prefab.Template.Instantiate<AudioService>();
        service.InitEssentials();
        world.Audio.HasOutput = true;
        world.Audio.Played += (item, _) => playedSounds.Add(item);
    }

    public void Dispose()
    {
        StaticAudioLoadingManager.UnloadAllInGameAudioData();
        EventManager.Init();
        world.Dispose();
    }

    /// <summary>A cue is an event that tells the audio service to play a sound.</summary>
    [Fact]
    public void Every_cue_is_heard_unless_it_is_meant_to_be_silent()
    {
        string[] silentCues = ["Au_AttackWhoosh", "Au_EORChestObtained", "Au_HideDeckBuildingScreen", "Au_MusicSplash",
            "Au_RemoveCardFromDeck", "Au_KorvuCreation",
            "Au_StopSleepingZs", "Au_KorvuTraitType", "Au_SpellCardTrigger"];
        var fire = typeof(EventManager).GetMethods()
            .Single(method => method is { Name: "Fire", IsGenericMethod: true });
        foreach (var cueType in typeof(Au_In).Assembly.GetTypes()
            .Where(type => type.Namespace == "Korvu.Audio" && type.Name.StartsWith("Au_")))
        {
            world.RunFrame(1);
            playedSounds.Clear();
            var cue = cueType == typeof(Au_DisciplineSelection)
                ? new Au_DisciplineSelection(disciplineType: 88) : Activator.CreateInstance(cueType)!;
            fire.MakeGenericMethod(cueType).Invoke(null, [this, cue]);
            Assert.True(playedSounds.Count > 0 != silentCues.Contains(cueType.Name), cueType.Name);
        }
    }

    [Fact]
    public void Every_sound_that_is_played_by_name_exists()
    {
        string[] soundNames =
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
        Assert.DoesNotContain(soundNames, name => !world.Audio.Has(name));
    }

    /// <summary>Every button plays a click, unless its action already plays a sound.</summary>
    [Fact]
    public void Every_button_is_heard_once()
    {
        var screen = new SceneObject("Screen");
        (Button Button, string Sound)[] buttons =
        [
            (screen.AddButton(LocIDs.Confirm_Next, Tone.Gold).WithShortcut(Key.Enter)
                .WithShortcut(Key.Escape), "UI_Confirm"),
            (screen.AddCloseButton(), "UI_Cancel"),
            (screen.AddIconButton("world", Tone.Plum), "UI_Tick"),
            (screen.AddMainButton(LocIDs.Battle_Play), "UI_Play"),
            (screen.AddButton(LocIDs.Confirm_Ok, Tone.Green,
                () => EventManager.Fire(this, new Au_NotEnough())), "NotEnough"),
        ];
        foreach (var (button, sound) in buttons)
        {
            world.RunFrame(1);
            playedSounds.Clear();
            button.Click();
            Assert.Equal([sound], playedSounds);
        }
    }

    [Theory]
    [InlineData(0, "Small"), InlineData(5, "Small"), InlineData(5.5f, "Medium"),
        InlineData(7.9f, "Medium"), InlineData(8, "Heavy")]
    public void More_damage_makes_a_heavier_sound(float damage, string weight)
    {
        EventManager.Fire(this, new Au_FightPlayer(damage));
        EventManager.Fire(this, new Au_FightCreature(damage));
        Assert.Equal(["Player_AttackUnderlayer_" + weight, "AttackUnderlayer_" + weight], playedSounds);
    }

    [Fact]
    public void An_event_can_play_two_sounds()
    {
        service.TraitRevealRarity(3);
        EventManager.Fire(this, new Au_FireBallActivate());
        Assert.Equal(["RevealTrait_Legendary", "PFX_TraitReveal_Legendary", "FireBallActivate",
            "DogVOFireBallActivate"], playedSounds);
    }

    [Fact]
    public void Unknown_rarities_and_disciplines_are_silent()
    {
        service.TraitRevealRarity(4);
        service.DisciplineSelection(95);
        Assert.Empty(playedSounds);
    }

    [Fact]
    public void A_selected_discipline_plays_its_sound()
    {
        service.DisciplineSelection(94);
        Assert.Equal(["Select_Shyjitsyu"], playedSounds);
    }

    [Fact]
    public void Every_card_has_sounds()
    {
        foreach (var card in GameTables.Shipped.CardCatalogue)
        {
            var key = $"{card.cardSetID}_{card.currentId}";
            Assert.NotNull(StaticAudioLoadingManager.LoadInGameAudioData(key));
            Assert.Equal($"Play_{key}", playedSounds[^1]);
            Assert.All(["Play_", "Attack_"], action => Assert.NotEmpty(world.Audio.Find(action + key)!.SubItems));
        }
        Assert.Null(StaticAudioLoadingManager.LoadInGameAudioData("0_none"));
        StaticAudioLoadingManager.UnloadAllInGameAudioData();
        Assert.Empty(StaticAudioLoadingManager.ingameAudioResourceDictionary!);
    }

    [Fact]
    public void Sounds_of_a_card_are_turned_off_after_their_last_use()
    {
        // The key "0_2" stands for card 2 of set 0.
        var (first, second) = (StaticAudioLoadingManager.LoadInGameAudioData("0_2")!,
            StaticAudioLoadingManager.LoadInGameAudioData("0_2")!);
        Assert.Same(first, second);
        for (var uses = first.linkedCards; uses > 0; uses--)
        {
            Assert.True(world.Audio.Has("Attack_0_2"));
            StaticAudioLoadingManager.RemoveInGameAudioUse(first);
        }
        Assert.False(world.Audio.Has("Attack_0_2"));
    }

    [Fact]
    public void Every_text_of_the_tutorial_has_a_voice()
    {
        StaticAudioLoadingManager.LoadFTUEAudioData("VO/_Au_FTUEDialogue");
        Assert.All(FTUEIDFinder.SoundNames.Values, voice => Assert.True(world.Audio.Has(voice)));
    }

    [Fact]
    public void Voices_of_the_tutorial_are_heard_until_they_are_unloaded()
    {
        StaticAudioLoadingManager.LoadFTUEAudioData("VO/_Au_FTUEDialogue");
        world.Audio.Play("Tut_Cost");
        Assert.True(SpinWait.SpinUntil(() => GetPeakLevel() > 0.1f, TimeSpan.FromSeconds(60)));
        StaticAudioLoadingManager.UnloadFTUEAudioData();
        world.RunFrame(0.1f);
        Assert.False(world.Audio.Has("Tut_Cost"));
    }

    float GetPeakLevel()
    {
        var samples = new float[9600];
        world.Audio.Mixer.Render(samples);
        return samples.Max(Math.Abs);
    }
}
