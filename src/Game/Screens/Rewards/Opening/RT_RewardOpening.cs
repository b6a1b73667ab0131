/*
 * Runs the opening of a chest or a card pack as a timeline and reports when it is over. Each start
 * method activates its own group of objects, deactivates the other, selects the model and hands
 * the timeline to Play. Play stores the timeline and the callback and starts a routine that waits
 * for the timeline's length, because the end is found by waiting and not by asking the timeline.
 * SkipAhead relies on those stored values to move the time and to start the wait anew.
 */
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

    public CardRarityEnum HighestRewardRarity { get; set; }

    public RenderTexture Picture { get; } = new("Reward Opening", 2200, 990)
    {
        UsesCanvasUnits = true, HasMipmaps = false,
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
            // Puts the timeline at its start before the model has loaded. Play comes only after
            // the wait, so the time spent loading does not count towards the end of the sequence.
            chestDirectorGroup.director.CurrentTime = 0;
            yield return Wait.Until(() => openingChest.LoadingTask.IsCompleted);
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

    /// <summary>Skips to just before the chest or the pack opens, or to the end if it is open already.</summary>
    public void SkipAhead()
    {
        if (currentTimeline is not { IsPlaying: true })
            return;
        currentTimeline.CurrentTime = currentTimeline.CurrentTime < JustBeforeOpenTime ? JustBeforeOpenTime : EndTime;
        // The old wait was measured from the old position and would call back too late. The new
        // one lasts for the rest: in a timeline of 10 seconds, a skip to 7 leaves 3.
        endRoutine?.Stop();
        endRoutine = StartRoutine(SequenceEnded(currentTimeline.Length - currentTimeline.CurrentTime, onFinished));
    }

    public IEnumerator SequenceEnded(float duration, Action? OnSequenceFinished)
    {
        yield return Wait.Seconds(duration);
        OnSequenceFinished?.Invoke();
    }

    public void SetChestParticleParent(ChestRarityEnum chestType)
    {
        var confettiOrigin = chestParticleParents.Find(entry => entry.chestType == chestType)?.parent;
        var confetti = particleGroups.Find(entry => entry.chestType == chestType)?.parent;
        // Without an entry for this kind of chest in both lists, the confetti stays where it is.
        if (confettiOrigin is null || confetti is null)
            return;
        confetti.SetParent(confettiOrigin, keepWorldPose: false);
        confetti.SetLocalTransform(Vector3.Zero, Quaternion.Identity, Vector3.One);
    }

    void Play(Timeline timeline, Action OnSequenceFinished)
    {
        (currentTimeline, onFinished) = (timeline, OnSequenceFinished);
        endRoutine = StartRoutine(SequenceEnded(timeline.Length, OnSequenceFinished));
        timeline.Play();
    }

    protected override void OnDestroy() => Picture.Dispose();
}
