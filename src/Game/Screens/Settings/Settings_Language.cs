namespace Korvu.Game.Screens.Settings;

/// <summary>Marks the object that contains the language setting.</summary>
public sealed class Settings_Language : Component;
