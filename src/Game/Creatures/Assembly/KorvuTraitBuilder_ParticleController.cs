/*
 * Setup moves the particle objects from the trait to the bones and passes each data set to
 * ResetParticles, which shows it for good or starts ShowDuringAnimations. That routine asks
 * PickAnimationData whether area, animation and luck allow the particles to appear. The setup flag
 * keeps OnEnable from doing anything before the particles are attached.
 */
namespace Korvu.Game.Creatures.Assembly;

/// <summary>
/// Shows a trait's particles at the Korvu's bones, either always or by chance during certain animations.
/// </summary>
public sealed class KorvuTraitBuilder_ParticleController : KorvuTraitBuilderBase
{
    public List<ParticleTraitData> allParticleData = [];
    public bool setup;
    public List<SceneObject> allLinkedAssets = [];

    public override void Setup()
    {
        foreach (var data in allParticleData)
        {
            foreach (var (bone, particle) in data.boneData)
            {
                particle.SetParent(builderController.controller.GetKorvuBoneData(bone), keepWorldPose: false);
                particle.LocalPosition = Vector3.Zero;
                particle.LocalRotation = Quaternion.Identity;
                particle.SetActive(false);
                // The particle now hangs on a bone and not on the trait, so destroying the trait
                // would leave it behind. CleanUp finds it through this list.
                allLinkedAssets.Add(particle);
            }
            ResetParticles(data);
        }
        setup = true;
    }

    public override void CleanUp()
    {
        foreach (var particle in allLinkedAssets)
            particle.Destroy();
        allLinkedAssets = [];
    }

    protected override void OnEnable()
    {
        // Deactivating an object stops its routines, so ResetParticles starts them again.
        if (setup)
            allParticleData.ForEach(ResetParticles);
    }

    void ResetParticles(ParticleTraitData data)
    {
        SetParticlesActive(data, data.alwaysActive);
        // If the Korvu is built while inactive, no routine starts here; OnEnable does it later.
        if (!data.alwaysActive && Object.IsActive)
            StartRoutine(ShowDuringAnimations(data));
    }

    IEnumerator ShowDuringAnimations(ParticleTraitData data)
    {
        var (secondsShown, totalSecondsToShow) = (0f, 0f);
        while (builderController.IsAlive() && builderController.Object.IsActive)
        {
            // The first particle speaks for the set, because SetParticlesActive switches them
            // together. A set without bones counts as hidden.
            var areVisible = data.boneData is [{ particle: { IsActiveSelf: true } }, ..];
            if (areVisible)
            {
                secondsShown += Time.Delta;
                if (secondsShown >= totalSecondsToShow)
                {
                    (secondsShown, totalSecondsToShow) = (0, 0);
                    SetParticlesActive(data, false);
                }
                yield return null;
            }
            if (PickAnimationData(data) is { } animationData)
            {
                SetParticlesActive(data, true);
                // With an activeDuration of (1.5, 3), a random 0.5 gives 2.25 seconds.
                totalSecondsToShow = float.Lerp(
                    animationData.activeDuration.X, animationData.activeDuration.Y, Random.Shared.NextSingle());
            }
            // Zero means that no showing is under way. The pause makes activeChance count per
            // second: rolled at 60 frames per second, even a chance of 0.1 would almost surely
            // succeed within a second.
            if (totalSecondsToShow == 0)
            {
                SetParticlesActive(data, false);
                yield return Wait.Seconds(1);
            }
            yield return null;
        }
    }

    ParticleTraitAnimationData? PickAnimationData(ParticleTraitData data)
    {
        // One number serves all candidates and Find takes the first that fits, so their order
        // matters. A chance of 0.6 accepts 0.45 and rejects 0.7, while 1 accepts every number,
        // since NextSingle stays below 1.
        var randomNumber = Random.Shared.NextSingle();
        var controller = builderController.controller;
        return data.animationData.Find(candidate => candidate.allAllowedAreas.Contains(controller.korvuArea)
            && candidate.activeChance >= randomNumber
            && candidate.animationActivation == controller.korvuAnimationController.currentState);
    }

    static void SetParticlesActive(ParticleTraitData data, bool active)
    {
        foreach (var (_, particle) in data.boneData)
            particle.SetActive(active);
    }
}
