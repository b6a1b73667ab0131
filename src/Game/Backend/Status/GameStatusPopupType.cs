namespace Korvu.Game.Backend;

/// <summary>Why nobody can play now.</summary>
public enum GameStatusPopupType { NoInternet = 0, NewUpdateAvailable = 1, MaintainceMode = 2 }
