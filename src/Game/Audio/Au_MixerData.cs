/*
 * Takes a snapshot of the mixer in Start: the groups under Master, the type names of their effects
 * and the parameter names. The mixer must be assigned before Start runs, and groups added later do
 * not appear.
 */
using Korvu.Engine.Audio;

namespace Korvu.Game.Audio;

/// <summary>Lists the mixer's groups and effects, only to be looked at in a debugger.</summary>
public sealed class Au_MixerData : Component
{
    public Mixer audioMixer = null!;
    public MixerGroup[] AudioMixerGroups = [];
    public List<string> ExposedParams = [];
    public List<string>[] GroupEffects = [];
    public Au_EffectController? effectController;

    protected override void Start()
    {
        effectController = Get<Au_EffectController>();
        AudioMixerGroups = [.. audioMixer.Groups.Where(BelongsToMaster)];
        // GroupEffects[i] describes AudioMixerGroups[i], so the groups must be filled first.
        GroupEffects = [.. AudioMixerGroups.Select(group =>
            group.Effects.Select(effect => effect.GetType().Name).ToList())];
        ExposedParams = [.. audioMixer.ParameterNames];
    }

    /// <summary>
    /// Climbs the parents until one is named Master. Master itself counts, and a null parent ends
    /// the climb with false.
    /// </summary>
    static bool BelongsToMaster(MixerGroup? group) =>
        group is not null && (group.Name == "Master" || BelongsToMaster(group.Parent));
}
