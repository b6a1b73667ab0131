/*
 * Loads the build's environment name and string variables from a JSON resource, and converts the
 * variables to typed values on request. Lookups go through EnsureInstance, which on first use has
 * ReadDescription parse the resource and the constructor copy the result into the dictionary and
 * the static Name. Name therefore stays null until a load has succeeded. A failed load is not
 * remembered, so the next call tries again and logs again.
 */
using System.ComponentModel;
using System.Text;
using Korvu.Engine.Storage;
using Quorvell.Attributes;
using Quorvell.Data;

namespace Quorvell.Environment;

/// <summary>The environment of this build, such as "Production", and its variables.</summary>
public sealed class EnvironmentSettings
{
    public const string DEFAULT_ENVIRONMENT_NAME = "<Default>";
    const string BUILD_ENVIRONMENT_VARIABLES = "Quorvell/EnvironmentSettings.bytes";

    static EnvironmentSettings? instance;

    readonly Dictionary<string, string> data = [];

    EnvironmentSettings(BuildEnvironmentDescription description)
    {
        Name = description.name;
        foreach (var variable in description.variables ?? [])
        {
            // Skips null entries and entries without a key, since a dictionary key cannot be null.
            if (variable is not { key: { } key, value: var value })
                continue;
            if (data.TryGetValue(key, out var previousValue))
                QVLog.Warning($"[EnvironmentSettings] Duplicate variable value under the key '{key}'. "
                    + $"The previous value of '{previousValue}' will be replaced with '{value}'");
            // The indexer overwrites where Add would throw, so the last duplicate wins: A=1
            // followed by A=2 leaves 2.
            data[key] = value;
        }
    }

    /// <summary>Currently unused.</summary>
    [FeatureDefineOptions("The collection of features that can be enabled for processing Environment Settings", "")]
    public enum EnvironmentSettingsFeatures
    {
        [FeatureSymbolDefinition("QV_ENV_USE_COMP",
            "The environment settings should be compressed for the final build", "")]
        CompressForBuild = 0,

        [FeatureSymbolDefinition("QV_ENV_USE_ENC",
            "The environment settings should be encrypted for the final build", "")]
        EncryptForBuild = 1,
    }

    public static string? Name { get; private set; }

    public static bool EnsureInstance()
    {
        if (instance is not null)
            return true;
        if (ReadDescription() is not { } description)
            return false;
        instance = new EnvironmentSettings(description);
        QVLog.Log($"[EnvironmentSettings] Initialised for environment '{Name}'");
        return true;
    }

    public static bool HasVariable(string _name) => EnsureInstance() && instance!.data.ContainsKey(_name);

    public static T? GetVariable<T>(string _name, T? _default = default) =>
        TryGetVariable(_name, out var value, _default) ? value : _default;

    public static bool TryGetVariable<T>(string _name, out T? _output, T? _default = default)
    {
        // Assigned first so that a failed load, a missing name and a failed conversion all hand
        // back the default.
        _output = _default;
        if (!EnsureInstance() || !instance!.data.TryGetValue(_name, out var text))
            return false;
        try
        {
            // The converter throws on text it cannot parse, so asking for an int in "abc" ends in
            // the catch and returns false with the default still in _output.
            _output = (T?)TypeDescriptor.GetConverter(typeof(T)).ConvertFromString(text);
            return true;
        }
        catch (Exception)
        {
            return false;
        }
    }

    /// <summary>
    /// Forgets the loaded data, so the next lookup reads the resource again.
    /// </summary>
    internal static void Reset() => (instance, Name) = (null, null);

    static BuildEnvironmentDescription? ReadDescription()
    {
        // The resource is looked up without its extension, as "Quorvell/EnvironmentSettings".
        var pathWithoutExtension = Path.ChangeExtension(BUILD_ENVIRONMENT_VARIABLES, null);
        if (Resources.Load<byte[]>(pathWithoutExtension) is not { } bytes)
        {
            QVLog.Error("[EnvironmentSettings] Failed to find the build resource file");
            return null;
        }
        try
        {
            using var reader = new StreamReader(new MemoryStream(bytes), Encoding.UTF8);
            // A null result becomes an exception so that the catch below logs it like malformed
            // JSON.
            return new JsonUtilityProcessor().DeserialiseObject<BuildEnvironmentDescription>(reader.ReadToEnd())
                ?? throw new FormatException("It is empty.");
        }
        catch (Exception error)
        {
            QVLog.Error($"[EnvironmentSettings] Failed to parse the build resource file. ERROR: {error.Message}");
            return null;
        }
    }

    sealed class BuildEnvironmentDescription
    {
        public string? name = null;
        public List<BuildEnvironmentValue>? variables = null;
    }

    sealed class BuildEnvironmentValue
    {
        public string? key = null;
        public string value = "";
    }
}
