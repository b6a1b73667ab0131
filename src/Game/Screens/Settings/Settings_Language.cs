namespace Korvu.Game.Screens.Settings;

/// <summary>Marks the language section of a page.</summary>
public sealed class Settings_Language : Component;
