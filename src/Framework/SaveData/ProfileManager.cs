/*
 * Shared base for singletons that load, create and save profiles. LoadOrCreate finds a profile,
 * marks it as managed and subscribes to its save requests, TrySave writes it, and StopManaging
 * undoes the subscription. Subclasses decide how profiles are kept and answer the save requests.
 * The end of the world triggers Discard, which has the subclass release its profiles.
 */
using Quorvell.Singleton;

namespace Quorvell.SaveData;

/// <summary>Currently unused: the server stores the player's data.</summary>
public abstract class ProfileManager<T> : ScriptableSingleton<T> where T : ProfileManager<T>, new()
{
    /// <summary>
    /// Kept so that Discard unsubscribes from the same world that OnEnable subscribed to.
    /// </summary>
    World? world;

    [AllowNull]
    public string DataStorageSubDirectory
    {
        get;
        set => field = value ?? "";
    } = "SaveData/";

    [AllowNull]
    public string DataStorageExtension
    {
        get;
        set => field = value ?? "";
    } = "data";

    public bool SaveActiveOnDestroy { get; set; } = true;

    /// <summary>If false, profiles are not saved, but saving still reports success. For debugging.</summary>
    public bool ProcessProfileSaves { get; set; } = true;

    public DataProcessingBlock? ProcessingBlock { get; set; }

    public override string ToString() => typeof(T).Name;

    protected override void OnEnable()
    {
        world = World.Current;
        world.Ended += Discard;
    }

    protected override void Discard()
    {
        // Only the current instance releases profiles, and it does so before the base class
        // discards it.
        if (HasInstance && Instance == this)
            ReleaseProfiles();
        base.Discard();
        if (world is not null)
            world.Ended -= Discard;
    }

    /// <summary>
    /// Must call StopManaging for profiles it lets go, or they would still call this manager.
    /// </summary>
    protected abstract void ReleaseProfiles();

    /// <summary>
    /// Handles OnSaveProfile of each profile that LoadOrCreate returned.
    /// </summary>
    protected abstract bool HandleSaveRequest(DataProfile profile);

    protected string GetPath(string name) =>
        DataIOUtility.GetStoragePath(name, DataStorageExtension, DataStorageSubDirectory);

    /// <summary>
    /// Sources are tried in order: the override, the saved file, a copy of the default, a new
    /// instance. Null means that the file could not be read or the copy failed.
    /// </summary>
    protected DataProfile? LoadOrCreate(string name, Type type, DataProfile? overrideProfile,
        DataProfile? defaultProfile, string errorDetail = "")
    {
        DataProfile? profile = null;
        // A file that exists but cannot be read ends the attempt. Going on with a default would
        // let a later save overwrite that file.
        if (overrideProfile is null && !TryLoadIfSaved(name, type, errorDetail, out profile))
            return null;
        if (profile is null)
        {
            // Templates are cloned, so changes to the new profile do not reach them. With no
            // template, the type needs a public parameterless constructor.
            if ((overrideProfile ?? defaultProfile) is not { } original)
                profile = (DataProfile)Activator.CreateInstance(type)!;
            else if (!DataIOUtility.CloneProfileFromBase(original, type, out profile))
                return null;
            profile.ProcessPostDeserialisation();
        }
        (profile.Name, profile.IsManaged) = (name, true);
        profile.OnSaveProfile += HandleSaveRequest;
        return profile;
    }

    /// <summary>
    /// Accepts subclasses of the requested type too.
    /// </summary>
    protected DataProfile RequireType(DataProfile profile, Type type) => type.IsInstanceOfType(profile)
        ? profile
        : throw new InvalidCastException($"{this} is unable to load the profile '{profile}' as the type '{type.Name}'");

    /// <summary>
    /// Turns any exception from writing into a log entry and false.
    /// </summary>
    protected bool TrySave(string name, DataProfile profile)
    {
        if (!ProcessProfileSaves)
            return true;
        try
        {
            DataIOUtility.SaveProfile(GetPath(name), profile, ProcessingBlock);
            return true;
        }
        catch (Exception error)
        {
            QVLog.Error($"{this} is unable to save the profile '{profile}' as an error occurred. ERROR: {error}");
            return false;
        }
    }

    /// <summary>
    /// Reverses the last steps of LoadOrCreate. The profile keeps its name and data.
    /// </summary>
    protected void StopManaging(DataProfile profile)
    {
        profile.OnSaveProfile -= HandleSaveRequest;
        profile.IsManaged = false;
    }

    /// <summary>Returns true even if the profile was never saved. The profile is then null.</summary>
    bool TryLoadIfSaved(string name, Type type, string errorDetail, out DataProfile? profile)
    {
        profile = null;
        // A missing file or folder is normal before the first save, so it counts as success with a
        // null profile, which tells LoadOrCreate to build one. Other errors are logged and give
        // false.
        try
        {
            profile = DataIOUtility.LoadProfile(GetPath(name), type, ProcessingBlock);
        }
        catch (Exception error) when (error is FileNotFoundException or DirectoryNotFoundException)
        {
        }
        catch (Exception error)
        {
            QVLog.Error($"{this} is unable to load a profile of type '{type.Name}'{errorDetail}. ERROR: {error}");
            return false;
        }
        return true;
    }
}
