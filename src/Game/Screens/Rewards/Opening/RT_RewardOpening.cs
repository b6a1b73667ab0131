using Korvu.Engine.Timelines;
using Korvu.Game.Audio;

namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>A small stage far below the world, on which a chest or a pack opens before a camera of its own.</summary>
public sealed partial class RT_RewardOpening : Component
{
    public RewardOpeningGroup chestDirectorGroup = new(), cardPackDirectorGroup = new();
    public ChestPrefabManager chestManager = null!, cardPackManager = null!;
    public List<RewardChestOpeningParticlesParents> particleGroups = [], chestParticleParents = [];
    public Au_TimelineTriggerCardOpening au_TimelineTriggerChest = null!, au_TimelineTriggerCardPack = null!;

    /// <summary>The best of what is inside. Its light comes through the cracks, step by step.</summary>
    public CardRarityEnum Best { get; set; }

    /// <summary>What the camera sees, and what it saw last once the stage is dark.</summary>
    public RenderTexture Picture { get; } = new("Reward Opening", 2200, 990) { IsInUnits = true, Mipmaps = false };

    Timeline? playing;
    Action? finished;
    Routine? ending;

    public void StartChestOpeningSequence(TrackedChest chest, Action OnSequenceFinished)
    {
        var rarity = (ChestRarityEnum)chest.ChestRarity;
        cardPackDirectorGroup.SetInActive();
        chestDirectorGroup.SetActive();
        SetChestParticleParent(rarity);
        chestManager.SelectNewChest(rarity);
        au_TimelineTriggerChest.rarity = (int)rarity;
        StartRoutine(PlayOnceModelled());

        // Whoever has never seen such a chest would watch light that comes out of nothing.
        IEnumerator PlayOnceModelled()
        {
            var chest = chestManager.Object.GetInChildren<OpeningChest>()!;
            chestDirectorGroup.director.Elapsed = 0;
            yield return Wait.For(() => chest.Modelled.IsCompleted);
            Play(chestDirectorGroup.director, OnSequenceFinished);
        }
    }

    public void StartCardPackOpeningSequence(Action OnSequenceFinished, CardPackRarityEnum packRarity)
    {
        chestDirectorGroup.SetInActive();
        cardPackDirectorGroup.SetActive();
        cardPackManager.SelectNewCardPack(packRarity);
        au_TimelineTriggerCardPack.rarity = (int)packRarity;
        Play(cardPackDirectorGroup.director, OnSequenceFinished);
    }

    /// <summary>For a player who cannot wait: what still knocks bursts at once, and what has burst is over.</summary>
    public void Hurry()
    {
        if (playing is not { IsPlaying: true })
            return;
        playing.Elapsed = playing.Elapsed < Burst - Crouch ? Burst - Crouch : End;
        ending?.Stop();
        ending = StartRoutine(SequenceEnded(playing.Length - playing.Elapsed, finished));
    }

    public IEnumerator SequenceEnded(float duration, Action? OnSequenceFinished)
    {
        yield return Wait.Seconds(duration);
        OnSequenceFinished?.Invoke();
    }

    /// <summary>Puts the sparks of a kind of chest into its mouth.</summary>
    public void SetChestParticleParent(ChestRarityEnum chestType)
    {
        var place = chestParticleParents.Find(entry => entry.chestType == chestType);
        var sparks = particleGroups.Find(entry => entry.chestType == chestType);
        if (place is null || sparks is null)
            return;
        sparks.parent.SetParent(place.parent, keepWorldPose: false);
        sparks.parent.SetLocalPose(Vector3.Zero, Quaternion.Identity, Vector3.One);
    }

    void Play(Timeline director, Action OnSequenceFinished)
    {
        (playing, finished) = (director, OnSequenceFinished);
        ending = StartRoutine(SequenceEnded(director.Length, OnSequenceFinished));
        director.Play();
    }

    protected override void OnDestroy() => Picture.Dispose();
}
