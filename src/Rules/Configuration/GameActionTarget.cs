namespace Varnkit;

public enum GameActionTarget { CurrentPlayer = 0, CurrentOpponent = 1, AllPlayers = 2 }
