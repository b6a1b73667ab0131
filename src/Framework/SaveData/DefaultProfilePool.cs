/*
 * Maps each profile class to one profile that serves as its template. Entries come in pairs of
 * type and profile, or as a bare profile that is filed under its own class. Lookups hand out the
 * stored object itself, so a caller that wants a new profile must copy it.
 */
namespace Quorvell.SaveData;

/// <summary>
/// Default profiles, from which new profiles are copied. Currently unused: the server stores the player's data.
/// </summary>
public sealed class DefaultProfilePool
{
    readonly Dictionary<Type, DataProfile?> contents = [];

    public DefaultProfilePool() { }

    public DefaultProfilePool(IEnumerable<PoolEntry> _entries) => AddProfiles(_entries);

    /// <summary>
    /// A later entry for the same type replaces the earlier one. Each entry's type must resolve,
    /// since the dictionary throws on a null key.
    /// </summary>
    public void AddProfiles(IEnumerable<PoolEntry> _entries)
    {
        foreach (var entry in _entries)
            contents[entry.type.Type!] = entry.profile;
    }

    /// <summary>
    /// Files the profile under its runtime class, so a lookup by a base class does not find it.
    /// </summary>
    public void AddProfile(DataProfile _profile) => contents[_profile.GetType()] = _profile;

    public void Clear() => contents.Clear();

    public PoolEntry[] GetAssociations() => [.. contents.Select(entry => new PoolEntry(entry.Key, entry.Value))];

    /// <summary>
    /// Null means either that the type has no entry or that its entry holds no profile.
    /// </summary>
    public DataProfile? GetAssociation(Type _profileType) => contents.GetValueOrDefault(_profileType);

    public Profile? GetAssociation<Profile>() where Profile : DataProfile => (Profile?)GetAssociation(typeof(Profile));

    public readonly record struct PoolEntry(DataProfileType type, DataProfile? profile);
}
