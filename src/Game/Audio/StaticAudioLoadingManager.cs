/*
 * Loads audio banks from resource templates and lets cards with the same key share one bank.
 * LoadInGameAudioData counts the users in linkedCards, and RemoveInGameAudioUse deactivates the
 * bank at zero but leaves it in the dictionary, so a later load only has to activate it again.
 * UnloadAllInGameAudioData destroys the banks and starts with an empty dictionary. The tutorial's
 * bank is kept apart in its own static field.
 */
using Korvu.Engine.Audio;
using Korvu.Engine.Storage;

namespace Korvu.Game.Audio;

/// <summary>Loads the sounds of cards and of the tutorial (FTUE).</summary>
public static class StaticAudioLoadingManager
{
    public const string prefixAudioResourceFolder = "Audio/";

    public static Dictionary<string, InGameAudioLoadingData>? ingameAudioResourceDictionary = [];
    public static AudioBank? ftueAudioResource;

    public static AudioBank? LoadFTUEAudioData(string key)
    {
        ftueAudioResource = LoadBank(key);
        ftueAudioResource?.Object.KeepAcrossScenes();
        return ftueAudioResource;
    }

    public static void UnloadFTUEAudioData()
    {
        if (ftueAudioResource.IsAlive())
            ftueAudioResource.Object.Destroy();
    }

    /// <summary>Call <see cref="RemoveInGameAudioUse"/> when the card no longer uses the sounds.</summary>
    public static InGameAudioLoadingData? LoadInGameAudioData(string key)
    {
        if (ingameAudioResourceDictionary is null)
            return LogErrorAndReturnNull("Static Audio Dictionary Is Null");
        // New data starts with linkedCards at 1, so the first user is already counted and skips
        // the increment below. A failed load stores nothing, so the next call tries again.
        if (!ingameAudioResourceDictionary.TryGetValue(key, out var data))
            return LoadBank(key) is { } bank ? ingameAudioResourceDictionary[key] = new(key, bank) : null;
        if (data is null)
            return LogErrorAndReturnNull("Static Audio Dictionary ExistingData Is Null");
        // Zero means that the bank was deactivated. Two loads and two removals count 1, 2, 1, 0,
        // and a third load activates the bank and counts 1 again.
        if (data.linkedCards == 0)
        {
            if (!data.instantiatedController.IsAlive())
                return LogErrorAndReturnNull("Static Audio Dictionary ExistingData Controller Is Null");
            data.instantiatedController.Object.SetActive(true);
        }
        data.linkedCards++;
        return data;
    }

    public static void RemoveInGameAudioUse(InGameAudioLoadingData data)
    {
        if (--data.linkedCards > 0)
            return;
        if (data.instantiatedController.IsAlive())
            data.instantiatedController.Object.SetActive(false);
        else
            Log.Error("Trying to deactivate controller Is Null");
    }

    public static void UnloadAllInGameAudioData()
    {
        if (ingameAudioResourceDictionary is null)
            return;
        // Banks are destroyed whatever their linkedCards, so data handed out earlier no longer has
        // a live controller.
        foreach (var data in ingameAudioResourceDictionary.Values)
            if (data.instantiatedController.IsAlive())
                data.instantiatedController.Object.Destroy();
        ingameAudioResourceDictionary = [];
    }

    static AudioBank? LoadBank(string key)
    {
        if (Resources.Load<Template>(prefixAudioResourceFolder + key) is { } template)
            return template.Instantiate<AudioBank>();
        Log.Warning("tried to load audio resource but was null, Key: " + key);
        return null;
    }

    static InGameAudioLoadingData? LogErrorAndReturnNull(string message)
    {
        Log.Error(message);
        return null;
    }
}
