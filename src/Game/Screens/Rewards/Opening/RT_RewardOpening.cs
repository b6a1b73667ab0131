using Korvu.Game.Audio;
using Korvu.Game.Collection;

namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>A small stage far below the world, on which a chest or a pack opens before a camera of its own.</summary>
public sealed partial class RT_RewardOpening : Component
{
    public RewardOpeningGroup chestDirectorGroup = new(), cardPackDirectorGroup = new();
    public ChestPrefabManager chestManager = null!, cardPackManager = null!;
    public List<RewardChestOpeningParticlesParents> particleGroups = [], chestParticleParents = [];
    public Au_TimelineTriggerCardOpening au_TimelineTriggerChest = null!, au_TimelineTriggerCardPack = null!;

    /// <summary>What the camera sees, and what it saw last once the stage is dark.</summary>
    public RenderTexture Picture { get; } = new("Reward Opening", 1600, 900);

    public void StartChestOpeningSequence(TrackedChest chest, Action OnSequenceFinished)
    {
        var rarity = (ChestRarityEnum)chest.ChestRarity;
        cardPackDirectorGroup.SetInActive();
        chestDirectorGroup.SetActive();
        SetChestParticleParent(rarity);
        chestManager.SelectNewChest(rarity);
        StartRoutine(SequenceEnded(chestDirectorGroup.director.Length, OnSequenceFinished));
        au_TimelineTriggerChest.rarity = (int)rarity;
        chestDirectorGroup.director.Play();
    }

    public void StartCardPackOpeningSequence(Action OnSequenceFinished, CardPackRarityEnum packRarity)
    {
        chestDirectorGroup.SetInActive();
        cardPackDirectorGroup.SetActive();
        cardPackManager.SelectNewCardPack(packRarity);
        StartRoutine(SequenceEnded(cardPackDirectorGroup.director.Length, OnSequenceFinished));
        au_TimelineTriggerCardPack.rarity = (int)packRarity;
        cardPackDirectorGroup.director.Play();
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

    protected override void OnDestroy() => Picture.Dispose();
}
