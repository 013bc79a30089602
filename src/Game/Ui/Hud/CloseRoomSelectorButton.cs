using Game.Ui;

namespace Interfaces.RoomSelection;

public class CloseRoomSelectorButton : InterfaceElement;
