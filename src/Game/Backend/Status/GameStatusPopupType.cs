namespace Korvu.Game.Backend;

/// <summary>The reasons why the game cannot be played at the moment.</summary>
public enum GameStatusPopupType { NoInternet = 0, NewUpdateAvailable = 1, MaintenanceMode = 2 }
