using Korvu.Engine.Timelines;
using Korvu.Game.Audio;

namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>A scene in which a chest or a pack opens. Its camera renders into <see cref="Picture"/>.</summary>
public sealed partial class RT_RewardOpening : Component
{
    public RewardOpeningGroup chestDirectorGroup = new(), cardPackDirectorGroup = new();
    public ChestPrefabManager chestManager = null!, cardPackManager = null!;
    public List<RewardChestOpeningParticlesParents> particleGroups = [], chestParticleParents = [];
    public Au_TimelineTriggerCardOpening au_TimelineTriggerChest = null!, au_TimelineTriggerCardPack = null!;

    /// <summary>
    /// The highest rarity among the rewards. With each shake, the colour of the light comes closer to the colour of
    /// this rarity.
    /// </summary>
    public CardRarityEnum HighestRarity { get; set; }

    /// <summary>Keeps the last frame while the scene is inactive.</summary>
    public RenderTexture Picture { get; } = new("Reward Opening", 2200, 990)
    {
        IsSizedInUnits = true, HasMipmaps = false,
    };

    Timeline? currentTimeline;
    Action? onFinished;
    Routine? endRoutine;

    public void StartChestOpeningSequence(TrackedChest chest, Action OnSequenceFinished)
    {
        var rarity = (ChestRarityEnum)chest.ChestRarity;
        cardPackDirectorGroup.SetInActive();
        chestDirectorGroup.SetActive();
        SetChestParticleParent(rarity);
        chestManager.SelectNewChest(rarity);
        au_TimelineTriggerChest.rarity = (int)rarity;
        StartRoutine(PlayWhenModelIsReady());

        IEnumerator PlayWhenModelIsReady()
        {
            var openingChest = chestManager.Object.GetInChildren<OpeningChest>()!;
            chestDirectorGroup.director.Elapsed = 0;
            yield return Wait.Until(() => openingChest.ModelReady.IsCompleted);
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

    /// <summary>Skips to the moment when the chest or the pack opens, or to the end if it is open already.</summary>
    public void SkipAhead()
    {
        if (currentTimeline is not { IsPlaying: true })
            return;
        currentTimeline.Elapsed = currentTimeline.Elapsed < OpenTime - SquashSeconds
            ? OpenTime - SquashSeconds : EndTime;
        endRoutine?.Stop();
        endRoutine = StartRoutine(SequenceEnded(currentTimeline.Length - currentTimeline.Elapsed, onFinished));
    }

    public IEnumerator SequenceEnded(float duration, Action? OnSequenceFinished)
    {
        yield return Wait.Seconds(duration);
        OnSequenceFinished?.Invoke();
    }

    /// <summary>Moves the sparks into the chest.</summary>
    public void SetChestParticleParent(ChestRarityEnum chestType)
    {
        var sparkSource = chestParticleParents.Find(entry => entry.chestType == chestType);
        var sparks = particleGroups.Find(entry => entry.chestType == chestType);
        if (sparkSource is null || sparks is null)
            return;
        sparks.parent.SetParent(sparkSource.parent, keepWorldPose: false);
        sparks.parent.SetLocalPose(Vector3.Zero, Quaternion.Identity, Vector3.One);
    }

    void Play(Timeline director, Action OnSequenceFinished)
    {
        (currentTimeline, onFinished) = (director, OnSequenceFinished);
        endRoutine = StartRoutine(SequenceEnded(director.Length, OnSequenceFinished));
        director.Play();
    }

    protected override void OnDestroy() => Picture.Dispose();
}
